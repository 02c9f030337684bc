#include "Tillwick.Game/farm/season/SeedHelp.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/plots/PlotFactors.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<SeedHelp> listed;

void SeedHelp::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SeedHelp>(info)
        .Member("CurrentBonusPerSeedText", &SeedHelp::CurrentBonusPerSeedText)
        .Member("CurrentSeedBonusText", &SeedHelp::CurrentSeedBonusText);
}

Kiln::Stream<std::string> SeedHelp::CurrentBonusPerSeedText() const {
    const auto percent = _factors->PrestigeMultiplier(1) * 100 - 100;
    return Kiln::Just(_texts->Text("SeedHelp.Body", {PlayerNumbers::Amount(percent)}));
}

Kiln::Stream<std::string> SeedHelp::CurrentSeedBonusText() const {
    return _farm->PrestigePoints.Map([this](const BigDouble& seeds) {
        if (seeds < 1) return std::string();
        return _texts->Text("SeedHelp.Profit", {PlayerNumbers::Amount(_factors->PrestigeMultiplier(seeds))});
    });
}

} // namespace Quorvel::Tillwick
