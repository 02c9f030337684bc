#include "Tillwick.Game/ui/popups/UIPlayerStats.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIPlayerStats> listed;

static std::string ThreeDigits(BigDouble amount) { return PlayerNumbers::Amount(amount, 3); }

void UIPlayerStats::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIPlayerStats>(info)
        .Member("LifeTimeEarnings3Digits", &UIPlayerStats::LifeTimeEarnings3Digits)
        .Member("LifetimeSeeds", &UIPlayerStats::LifetimeSeeds)
        .Member("HoursPlayed", &UIPlayerStats::HoursPlayed);
}

Kiln::Stream<std::string> UIPlayerStats::LifeTimeEarnings3Digits() const {
    return _player->LifetimeEarnings.Map(ThreeDigits);
}

Kiln::Stream<std::string> UIPlayerStats::LifetimeSeeds() const {
    return _player->CumulativePrestigePoints.Map(ThreeDigits);
}

Kiln::Stream<int> UIPlayerStats::HoursPlayed() const {
    return Kiln::Interval(60).StartWith(0).Map([this](std::int64_t) {
        return static_cast<int>(_player->MinutesPlayed(_timeService->NowTicks()) / 60);
    });
}

} // namespace Quorvel::Tillwick
