/*
 * Shows banners for bought boosters and for milestones reached by plots. OnStart subscribes to
 * both kinds of purchase and starts WatchMilestones for the unlocked plots, whose amount changes
 * go on to ShowMilestones. Both paths end in MakeNotificationBannerObject. Init must come before
 * OnStart, which uses the pointers stored there.
 */
#include "Tillwick.Game/ui/Banners.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/events/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/ui/NotificationItem.h"

#include <algorithm>
#include <cmath>

namespace Quorvel::Tillwick {

static const Kiln::Listed<Banners> listed;

void Banners::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<Banners>(info).Field("NotificationBanner", &Banners::_notificationBanner);
}

void Banners::Init(GameService& game, const GameInstantiator& instantiator, const BoosterTexts& texts) {
    _game = &game;
    _instantiator = &instantiator;
    _texts = &texts;
}

void Banners::OnStart() {
    for (const auto& items :
         {_game->CurrentLocation.CashUpgradeItems, _game->CurrentLocation.SeedUpgradeItems})
        Add(items.Added().Subscribe([this](const auto& bought) {
            MakeNotificationBannerObject(_texts->itemBought(bought.value->booster));
        }));
    Add(RXExt::OnCurrentAndAdded(_game->Plots.UnlockedPlots)
            .Subscribe([this](const Kiln::Ref<PlotManager>& plot) { WatchMilestones(*plot); }));
}

void Banners::WatchMilestones(PlotManager& plot) {
    Add(plot.State->ProductionAmount.Pairwise([](float before, float now) { return std::pair(before, now); })
            .Subscribe([this, data = plot.Data](const auto& change) {
                ShowMilestones(*data, change.first, change.second);
            }));
}

void Banners::ShowMilestones(const PlotData& plot, float before, float now) {
    std::vector<Booster> reached;
    // Both amounts are rounded down and raised by one, so a change from 24.2 to 24.9 gives 25 at
    // both ends.
    for (const auto& level :
         plot.Economy->Milestones.MilestonesBetween(std::floor(before) + 1, std::floor(now) + 1)) {
        // Boosters of one type reached in the same change share a banner, with their multipliers
        // multiplied: 2 and 3 are shown as 6.
        const auto same = std::ranges::find(reached, level.Booster.BoosterType, &Booster::BoosterType);
        if (same == reached.end())
            reached.push_back(level.Booster);
        else
            same->Multiplier *= level.Booster.Multiplier;
    }
    // For cutTime the text gets the part taken away, so a multiplier of 0.75 is passed as 0.25.
    for (const auto& [type, multiplier, currency] : reached)
        MakeNotificationBannerObject(
            _texts->levelUpText(type, type == BoosterType::cutTime ? 1 - multiplier : multiplier),
            {plot.Name});
}

void Banners::MakeNotificationBannerObject(const std::string& text, const Kiln::Picture& picture) {
    auto& banner = _instantiator->Instantiate(_notificationBanner);
    banner.SetParent(&FreeRow(), false);
    banner.Get<NotificationItem>()->SetupNotification(text, picture);
    banner.Destroy(3);
}

// A row without children counts as free. If all are taken, the last one gets another banner, so
// there must be at least one row.
Kiln::SceneObject& Banners::FreeRow() const {
    const auto& rows = Object().Children();
    const auto free = std::ranges::find_if(rows, [](const auto& row) { return row->Children().empty(); });
    return free == rows.end() ? *rows.back() : **free;
}

} // namespace Quorvel::Tillwick
