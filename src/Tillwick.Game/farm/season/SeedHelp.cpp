/*
 * Builds two help texts about seeds as streams, so that they change along with the numbers they
 * show. One multiplies the percentage per seed by the owned multiplier, and the other reports the
 * part of the shared profit that comes from seeds.
 */
#include "Tillwick.Game/farm/season/SeedHelp.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/plots/PlotFactors.h"
#include "Tillwick.Game/farm/upgrades/DurableMultipliers.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<SeedHelp> listed;

void SeedHelp::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SeedHelp>(info)
        .Member("CurrentBonusPerSeedText", &SeedHelp::CurrentBonusPerSeedText)
        .Member("CurrentSeedBonusText", &SeedHelp::CurrentSeedBonusText);
}

Kiln::Stream<std::string> SeedHelp::CurrentBonusPerSeedText() const {
    return Kiln::CombineLatest(_factors->PercentagePerSeed, _owned->CurrentDurableProfitPerSeedMultiplier,
                               [this](float percentage, float owned) {
                                   // A percentage of 2 with an owned multiplier of 1.5 shows 3.
                                   return _texts->Text("SeedHelp.Body",
                                                       {PlayerNumbers::Amount(percentage * owned)});
                               });
}

Kiln::Stream<std::string> SeedHelp::CurrentSeedBonusText() const {
    return _factors->Profit.Map([this](const SharedProfit& profit) {
        // The seed count is only read when the profit is sent, so a change of the count alone
        // sends no new text.
        if (_farm->PrestigePoints.Value() < 1) return std::string();
        return _texts->Text("SeedHelp.Profit", {PlayerNumbers::Amount(profit.Seeds)});
    });
}

} // namespace Quorvel::Tillwick
