/*
 * Turns the coins into yes-or-no streams for two prices, both through HasCoins, which passes on
 * only changes of the answer and takes an exact match as enough.
 */
#include "Tillwick.Game/farm/plots/CanAffordContext.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<CanAffordContext> listed;

void CanAffordContext::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CanAffordContext>(info)
        .Field("PlotNumber", &CanAffordContext::PlotNumber)
        .Member("CanAffordUnlock", &CanAffordContext::CanAffordUnlock)
        .Member("CanAffordCarrotAutomator", &CanAffordContext::CanAffordCarrotAutomator);
}

Kiln::Stream<bool> CanAffordContext::CanAffordUnlock() const {
    // Reads the position and its price once, when the stream is requested; a later change of
    // PlotNumber doesn't reach that stream.
    return HasCoins(_plots->At(PlotNumber).Data->Economy->IngredientUnlockPrice);
}

Kiln::Stream<bool> CanAffordContext::CanAffordCarrotAutomator() const { return HasCoins(1000); }

Kiln::Stream<bool> CanAffordContext::HasCoins(BigDouble price) const {
    return _location->Money.Map([price](BigDouble coins) { return coins >= price; }).Distinct();
}

} // namespace Quorvel::Tillwick
