#include "Tillwick.Game/events/CurrentLocationMoneyContext.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/farm/EventState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<CurrentLocationMoneyContext> listed;

void CurrentLocationMoneyContext::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CurrentLocationMoneyContext>(info).Member("HasEarnedMoney",
                                                          &CurrentLocationMoneyContext::HasEarnedMoney);
}

Kiln::Stream<bool> CurrentLocationMoneyContext::HasEarnedMoney() const {
    constexpr int firstCoins = 10; // earnings up to this amount don't count
    return Kiln::CombineLatest(
               _location->CumulativePrestigePoints, _location->GenerationLifeTimeEarnings,
               [](BigDouble seeds, BigDouble earnings) { return seeds > 0 || earnings > firstCoins; })
        .Distinct();
}

} // namespace Quorvel::Tillwick
