#include "Tillwick.Game/farm/season/DailyDoubles.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/EventState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<DailyDoubles> listed;

void DailyDoubles::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<DailyDoubles>(info).Member("CurrentLocationDailyDoubleAbused",
                                           &DailyDoubles::CurrentLocationDailyDoubleAbused);
}

DailyDoubles::DailyDoubles(EventState& currentLocation, const GameSettings& settings)
    : CurrentLocationDailyDoubleAbused(
          currentLocation.DailyDoublesStacked
              .Map([most = settings.MaxStackedDailyDoubles](int stacked) { return stacked >= most; })
              .ToProperty()),
      _location(currentLocation) {}

void DailyDoubles::ResetDailyDoubleCounters() {
    _location.DailyDoublesStacked.Set(0);
    _location.DailyDoubleLifetimeProfitTarget.Set(BigDouble::ZERO);
}

} // namespace Quorvel::Tillwick
