#include "Tillwick.Game/cloud/config/PlayerSegmentationTracker.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Tillwick.Game/cloud/config/ConfigsRunner.h"
#include "Tillwick.Game/cloud/login/SegmentationAttributes.h"
#include "Tillwick.Game/cloud/sync/ISyncManager.h"
#include "Tillwick.Game/save/BaseDataConverter.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

using Kiln::Json;

// 0 is no time in both forms.
static Json UnixSeconds(std::int64_t ticks) { return ticks == 0 ? 0 : Kiln::DateTime(ticks).UnixSeconds(); }

PlayerSegmentationTracker::PlayerSegmentationTracker(
    const BaseData& loaded, const ISceneServiceProvider<PlayerData>& players, const ISyncManager& sync,
    const BaseDataConverter& converter, SegmentationAttributes& attributes, ConfigsRunner& runner)
    : _players(players), _sync(sync), _converter(converter), _attributes(attributes), _runner(runner) {
    _attributes.SetPlayerProperties(Capture(loaded));
}

void PlayerSegmentationTracker::Initialize() {
    _subscriptions.Add(
        _sync.ProgressRestored().Subscribe([this](const std::string& save) { TakeRestored(save); }));
    const auto changed = _players.Whenever().SwitchMap([](PlayerData* player) {
        return Kiln::Merge<std::int32_t>(player->Level, player->PurchasesMade).Map([player](std::int32_t) {
            return player;
        });
    });
    _subscriptions.Add(changed.Subscribe([this](PlayerData* player) { Update(*player); }));
}

void PlayerSegmentationTracker::Update(const BaseData& player) {
    if (_attributes.SetPlayerProperties(Capture(player))) _runner.Refresh();
}

void PlayerSegmentationTracker::TakeRestored(const std::string& save) {
    const auto player = _converter.Create();
    _converter.fillBaseData(Kiln::Json::ParseSave(save), *player);
    Update(*player);
}

Kestrun::PlayerAttributes PlayerSegmentationTracker::Capture(const BaseData& player) {
    Kestrun::PlayerAttribute purchases;
    for (const auto& purchase : player.PurchaseHistory) {
        Json json(Json::Kind::Object);
        json.Add("timestamp", UnixSeconds(purchase.Ticks));
        json.Add("fixed_price", purchase.FixedPrice);
        purchases.Values.push_back(std::move(json));
    }
    return {{"level", {{dynamic_cast<const PlayerData&>(player).Level.Value()}}},
            {"purchases", {{player.PurchasesMade.Value()}}},
            {"total_spent", {{player.TotalSpent}}},
            {"last_purchase_timestamp", {{UnixSeconds(player.LastPurchaseTicks)}}},
            {"purchase_history", purchases},
            {"client_install_date", {{UnixSeconds(player.InstallTime)}}},
            {"client_version", {{Kiln::ApplicationFacts::Current().version}}},
            {"device_platform", {{"Android"}}}};
}

} // namespace Quorvel::Tillwick
