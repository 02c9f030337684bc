/*
 * Turns a player into the attributes by which the backend chooses campaigns, and asks
 * ConfigsRunner for a refresh when that is due. Capture builds the attributes each time, and they
 * go into the shared SegmentationAttributes. This happens at construction, for a restored save,
 * when a player becomes available and on later changes. Only the last two also start a refresh.
 */
#include "Tillwick.Game/cloud/config/PlayerSegmentationTracker.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Game/cloud/config/ConfigsRunner.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"
#include "Tillwick.Game/cloud/login/KestrunPlatformName.h"
#include "Tillwick.Game/cloud/login/SegmentationAttributes.h"
#include "Tillwick.Game/cloud/sync/ISyncManager.h"
#include "Tillwick.Game/save/BaseDataConverter.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

using Kiln::Json;

// 0 means "never", in ticks and in seconds.
static Json UnixSeconds(std::int64_t ticks) { return ticks == 0 ? 0 : Kiln::DateTime(ticks).UnixSeconds(); }

PlayerSegmentationTracker::PlayerSegmentationTracker(const BaseData& loaded,
                                                     const ISceneServiceProvider<PlayerData>& players,
                                                     const ISyncManager& sync, const ILoginManager& login,
                                                     const BaseDataConverter& converter,
                                                     SegmentationAttributes& attributes,
                                                     ConfigsRunner& runner)
    : _players(players), _sync(sync), _login(login), _converter(converter), _attributes(attributes),
      _runner(runner) {
    _attributes.SetPlayerProperties(Capture(loaded));
}

void PlayerSegmentationTracker::Initialize() {
    _subscriptions.Add(
        _sync.ProgressRestored().Subscribe([this](const std::string& save) { TakeRestored(save); }));
    _subscriptions.Add(_players.Whenever().Subscribe([this](PlayerData* player) { Begin(*player); }));
    // SwitchMap drops the streams of the former player when the next one arrives, so a farm that
    // was left can't overwrite the attributes of the current one.
    const auto changed = _players.Whenever().SwitchMap([this](PlayerData* player) {
        const auto toPlayer = [player](const auto&) { return player; };
        // Skip(1) leaves out the state that exists on subscribing, because Begin already handles
        // the player as it is then. The same goes for the two properties below: at level 5 the 5
        // is skipped, and 6 is the first value to pass.
        const auto logins = _login.CurrentState().Skip(1).Filter(
            [](LoginState state) { return state == LoginState::Authenticated; });
        return Kiln::Merge<PlayerData*>(player->Level.Skip(1).Map(toPlayer),
                                        player->PurchasesMade.Skip(1).Map(toPlayer), logins.Map(toPlayer));
    });
    _subscriptions.Add(changed.Subscribe([this](PlayerData* player) {
        // The attributes must be stored before the refresh starts, or it would work with the old
        // ones. Whether they changed doesn't matter here, since a new login asks for campaigns
        // even with equal attributes.
        _attributes.SetPlayerProperties(Capture(*player));
        (void)_runner.RefreshCampaignsAsync();
    }));
}

void PlayerSegmentationTracker::Begin(const PlayerData& player) {
    // Changed attributes call for a new choice of campaigns; with equal ones the general refresh
    // is enough.
    const bool hasChanged = _attributes.SetPlayerProperties(Capture(player));
    (void)(hasChanged ? _runner.RefreshCampaignsAsync() : _runner.RefreshAsync(true));
}

void PlayerSegmentationTracker::TakeRestored(const std::string& save) {
    RunReported("[RemoteConfig] Capturing segmentation attributes from the restored save threw", [&] {
        // The save is read into a temporary player, so the one in play isn't touched. Storing the
        // attributes is the last step: if parsing or filling throws, the former ones stay.
        const auto player = _converter.Create();
        _converter.fillBaseData(Kiln::Json::ParseSave(save), *player);
        _attributes.SetPlayerProperties(Capture(*player));
    });
}

// The argument must really be a PlayerData, since the cast to a reference throws std::bad_cast for
// any other BaseData. Most attributes hold a single value, but the purchase history holds one
// object for each purchase: two purchases give two values, and none gives an empty list.
Kestrun::PlayerAttributes PlayerSegmentationTracker::Capture(const BaseData& player) {
    Kestrun::PlayerAttribute purchases;
    for (const auto& purchase : player.PurchaseHistory)
        purchases.Values.push_back(
            Json::Object({{"timestamp", UnixSeconds(purchase.Ticks)}, {"fixed_price", purchase.FixedPrice}}));
    return {{"level", {{dynamic_cast<const PlayerData&>(player).Level.Value()}}},
            {"purchases", {{player.PurchasesMade.Value()}}},
            {"total_spent", {{player.TotalSpent}}},
            {"last_purchase_timestamp", {{UnixSeconds(player.LastPurchaseTicks)}}},
            {"purchase_history", purchases},
            {"client_install_date", {{UnixSeconds(player.InstallTime)}}},
            {"client_version", {{Kiln::ApplicationFacts::Current().version}}},
            {"device_platform", {{KestrunPlatformName::Current}}}};
}

} // namespace Quorvel::Tillwick
