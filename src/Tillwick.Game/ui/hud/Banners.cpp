/*
 * Turns bought upgrades and reached milestones into short-lived banners, and shows the reminder
 * for time skips on request. Upgrades and milestones share the rows below this object, while the
 * reminder has a parent of its own and so takes no row from them. Each banner goes through Show,
 * which creates it, fills it in and schedules its removal.
 */
#include "Tillwick.Game/ui/hud/Banners.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/hud/NotificationItem.h"

#include <algorithm>
#include <cmath>

namespace Quorvel::Tillwick {

static const Kiln::Listed<Banners> listed;

void Banners::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<Banners>(info)
        .Field("NotificationBanner", &Banners::_notificationBanner)
        .Field("TimeSkipReminderBanner", &Banners::_timeSkipReminderBanner)
        .Field("TimeSkipReminderParent", &Banners::_timeSkipReminderParent);
}

void Banners::OnStart() {
    for (const auto& items :
         {_game->CurrentLocation.CashUpgradeItems, _game->CurrentLocation.SeedUpgradeItems})
        Add(items.Added().Subscribe([this](const auto& bought) { TellOfUpgrade(*bought); }));
    // Plots that are already unlocked need watching too, whereas upgrades are announced only when
    // they are added.
    Add(RXExt::OnCurrentAndAdded(_game->Plots.UnlockedPlots)
            .Subscribe([this](const Kiln::Ref<PlotManager>& plot) { WatchMilestones(*plot); }));
}

// Buying several upgrades in a row shows only one banner.
void Banners::TellOfUpgrade(const UpgradeItem& item) {
    // Nothing here resets _upgrade, so the next banner depends on the reference turning empty once
    // the old banner is destroyed.
    if (_upgrade) return;
    _upgrade = Show(_notificationBanner, FreeRow(), _boosterTexts->itemBought(item.booster),
                    {"upgrades/" + BoosterTexts::upgradeBgName(item)});
}

void Banners::WatchMilestones(PlotManager& plot) {
    // The first amount to arrive only serves as the baseline, since Pairwise needs two values
    // before it sends.
    Add(plot.State->ProductionAmount.Pairwise().Subscribe([this, data = plot.Data](const auto& change) {
        ShowMilestones(*data, change.first, change.second);
    }));
}

void Banners::ShowMilestones(const PlotData& plot, float before, float now) {
    std::vector<Booster> reached;
    // Fractions are dropped first: growth from 9.2 to 9.8 passes 10 and 10, while growth from 9.8
    // to 10.1 passes 10 and 11.
    for (const auto& level :
         plot.Economy->Milestones.MilestonesBetween(std::floor(before) + 1, std::floor(now) + 1)) {
        // Milestones of the same booster type merge into one banner by multiplying, so x2 and x3
        // reached together are told as x6.
        const auto same = std::ranges::find(reached, level.Booster.BoosterType, &Booster::BoosterType);
        if (same == reached.end())
            reached.push_back(level.Booster);
        else
            same->Multiplier *= level.Booster.Multiplier;
    }
    // For cutTime the text gets the share of time saved: two milestones of 0.5 multiply to 0.25,
    // which is told as 0.75.
    for (const auto& [type, multiplier, currency] : reached)
        MakeLevelUpNotification(plot, type, type == BoosterType::cutTime ? 1 - multiplier : multiplier);
}

void Banners::MakeLevelUpNotification(const PlotData& plot, BoosterType type, float multiplier) {
    MakeNotificationBannerObject(_boosterTexts->levelUpText(type, multiplier), {plot.Name});
}

void Banners::MakeNotificationBannerObject(const std::string& text, const Kiln::Picture& picture) {
    Show(_notificationBanner, FreeRow(), text, picture);
}

void Banners::MakeTimeSkipReminderBanner() {
    Show(_timeSkipReminderBanner, *_timeSkipReminderParent, _texts->Text("TimeSkip.HarvestReminder"));
}

Kiln::SceneObject& Banners::Show(const ObjectTemplate& source, Kiln::SceneObject& place,
                                 const std::string& text, const Kiln::Picture& picture) {
    auto& banner = _instantiator->Instantiate(source);
    banner.SetParent(&place, false);
    banner.Get<NotificationItem>()->SetupNotification(text, picture);
    banner.Destroy(3);
    return banner;
}

static bool IsTaken(const Kiln::SceneObject& row) {
    // Only active children count here, while FreeRow looks for rows without children at all. A row
    // that holds just an inactive banner is therefore not showing, but not free either.
    return std::ranges::any_of(row.Children(), [](const auto& told) { return told->IsSetActive(); });
}

bool Banners::IsReminderVisible() const { return IsTaken(*_timeSkipReminderParent); }

bool Banners::IsShowing() const {
    return IsReminderVisible() ||
           std::ranges::any_of(Object().Children(), [](const auto& row) { return IsTaken(*row); });
}

Kiln::SceneObject& Banners::FreeRow() const {
    const auto& rows = Object().Children();
    const auto free = std::ranges::find_if(rows, [](const auto& row) { return row->Children().empty(); });
    if (free != rows.end()) return **free;
    // With no empty row, the last one gives up its banner early. This needs at least one row in
    // the scene, because back() on an empty list is undefined.
    RXExt::DestroyAndNotifyChildren(*rows.back());
    return *rows.back();
}

} // namespace Quorvel::Tillwick
