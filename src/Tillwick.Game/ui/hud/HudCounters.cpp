/*
 * Combines the farm's state into streams of finished values for the HUD's counters, along with
 * streams that say which counters show. Values and visibility are separate, so a counter's text
 * goes on updating while it is hidden. The income counter takes both its text and its visibility
 * from EarningsPerSecond, which keeps the two consistent.
 */
#include "Tillwick.Game/ui/hud/HudCounters.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Core/numbers/RollingValues.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotFactors.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/hud/HudGate.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<HudCounters> listed;

static bool IsAboveZero(float value) { return value > 0; }

void HudCounters::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<HudCounters>(info)
        .Member("Shown", &HudCounters::Shown)
        .Member("Coins", &HudCounters::Coins)
        .Member("Seeds", &HudCounters::Seeds)
        .Member("PerSecond", &HudCounters::PerSecond)
        .Member("Season", &HudCounters::Season)
        .Member("ShowsPerSecond", &HudCounters::ShowsPerSecond)
        .Member("ShowsSeason", &HudCounters::ShowsSeason)
        .Member("ShowsLevel", &HudCounters::ShowsLevel);
}

// Thousandths of a coin are of no interest.
std::string HudCounters::PerSecondText(BigDouble coins) {
    // An income of 999 is formatted with 2 and one of exactly 1000 with 3.
    return PlayerNumbers::Amount(coins, coins < 1000 ? 2 : 3) + "/s";
}

Kiln::Stream<bool> HudCounters::Shown() const {
    const auto& ui = *_game->UI;
    // The daily goals and the login calendar bring counters of their own, so these would appear
    // twice beside them.
    const auto isShown = Kiln::CombineLatest(
        ui.UIToggled, ui.CompetitiveMenuOpen, ui.DailyLoginMenuOpen,
        [](bool toggled, bool goals, bool calendar) { return toggled && !goals && !calendar; });
    return HudGate(isShown, ui.HudHiddenByMenu());
}

Kiln::Stream<std::string> HudCounters::Coins() const {
    return RXExt::ToRollingObservable(_game->CurrentLocation.Money, 0.7F, 0.15F).Map([](BigDouble coins) {
        // Rounding down before formatting keeps the text from starting at more coins than the
        // rolling value holds.
        return PlayerNumbers::Amount(coins.Floor(3), 3);
    });
}

Kiln::Stream<BigDouble> HudCounters::Seeds() const {
    return Kiln::CombineLatest(_game->CurrentLocation.PrestigePoints, _game->HarvestManager->SeedsOnTractor(),
                               [](BigDouble all, BigDouble coming) {
                                   // The total already includes seeds still on the tractor, so
                                   // they are held back: 120 with 20 coming shows 100. If more are
                                   // coming than the total holds, the counter stays at zero
                                   // instead of going negative.
                                   return BigDouble::Max((all - coming).Floor(5), BigDouble::ZERO);
                               });
}

Kiln::Stream<BigDouble> HudCounters::EarningsPerSecond() const {
    // The modifier applies to the sum of all plots: 200 per second with a factor of 1.5 gives 300.
    return Kiln::CombineLatest(_game->Plots.TotalEarningsPerSecond, _factors->OnlineIncomeModifier,
                               [](BigDouble sum, float factor) { return sum * factor; });
}

Kiln::Stream<std::string> HudCounters::PerSecond() const { return EarningsPerSecond().Map(PerSecondText); }

Kiln::Stream<std::string> HudCounters::Season() const {
    return _game->CurrentLocation.HarvestsDone.Map(
        [this](int harvests) { return _texts->Text("CODE.Harvest.NewHarvest.Text", {harvests + 1}); });
}

Kiln::Stream<bool> HudCounters::ShowsPerSecond() const {
    const auto isWorthTelling = [](BigDouble coins) { return coins >= 1; };
    // Both conditions must hold: the feature is on, and income after the modifier is at least 1,
    // so 0.99 still hides the counter.
    return RXExt::And(_game->Player.Features->EarningsPerSecond, EarningsPerSecond().Map(isWorthTelling));
}

Kiln::Stream<bool> HudCounters::ShowsSeason() const {
    return _game->CurrentLocation.HarvestsDone.Map(IsAboveZero);
}

Kiln::Stream<bool> HudCounters::ShowsLevel() const {
    // Either condition is enough, so a player who already has experience sees the level even
    // without the feature.
    return RXExt::Or(_game->Player.Features->XpHarvest, _game->Player.Experience.Map(IsAboveZero));
}

} // namespace Quorvel::Tillwick
