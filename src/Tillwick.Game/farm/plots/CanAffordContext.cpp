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
        .Member("CanAffordUnlock", &CanAffordContext::CanAffordUnlock);
}

Kiln::Stream<bool> CanAffordContext::CanAffordUnlock() const {
    const BigDouble price = _plots->At(PlotNumber).Data->Economy->IngredientUnlockPrice;
    return _location->Money.Map([price](BigDouble coins) { return coins >= price; }).Distinct();
}

} // namespace Quorvel::Tillwick
