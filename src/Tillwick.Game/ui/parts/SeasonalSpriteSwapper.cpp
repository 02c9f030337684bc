/*
 * Sets the picture anew with each time that the service sends, even if the season is the same. The
 * month is taken from UTC, so near the end of a month it can differ from the one on the player's
 * calendar.
 */
#include "Tillwick.Game/ui/parts/SeasonalSpriteSwapper.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/clock/UnbiasedTimeService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<SeasonalSpriteSwapper> listed;

void SeasonalSpriteSwapper::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SeasonalSpriteSwapper>(info)
        .Field("spring", &SeasonalSpriteSwapper::_spring)
        .Field("summer", &SeasonalSpriteSwapper::_summer)
        .Field("autumn", &SeasonalSpriteSwapper::_autumn)
        .Field("winter", &SeasonalSpriteSwapper::_winter);
}

void SeasonalSpriteSwapper::OnStart() {
    Add(_timeService->CurrentUTCTimeSlow().Subscribe([this](Kiln::DateTime now) {
        Object().Get<Kiln::IPictureHolder>()->SetPicture(SpriteFor(now.Month()));
    }));
}

const Kiln::Picture& SeasonalSpriteSwapper::SpriteFor(int month) const {
    if (month >= 3 && month <= 5) return _spring;
    if (month >= 6 && month <= 8) return _summer;
    if (month >= 9 && month <= 11) return _autumn;
    // Months 12, 1 and 2 end up here, as would any number outside 1 to 12.
    return _winter;
}

} // namespace Quorvel::Tillwick
