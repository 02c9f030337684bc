/*
 * Switches its object on or off whenever the service sends a date, by looking up the month in one
 * of two lists.
 */
#include "Tillwick.Game/ui/parts/ActivateByMonth.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<ActivateByMonth> listed;

void ActivateByMonth::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ActivateByMonth>(info)
        .Field("ActiveMonths", &ActivateByMonth::_activeMonths)
        .Field("DeactiveMonths", &ActivateByMonth::_deactiveMonths);
}

void ActivateByMonth::Init(const DailyLoginService& daily) {
    // Without any months nothing is subscribed, and the object stays as it is.
    if (_activeMonths.empty() && _deactiveMonths.empty()) return;
    Add(daily.CurrentDateTime.Subscribe([this](Kiln::DateTime serverTime) {
        // A default DateTime means that the server's date isn't known yet.
        const bool isKnown = serverTime != Kiln::DateTime();
        const auto date = isKnown ? serverTime : Kiln::Engine::Current().clock.LocalNow();
        Object().SetActive(IsActiveIn(date.Month()));
    }));
}

bool ActivateByMonth::IsActiveIn(int month) const {
    // Active months {12, 1} hide the object in month 2. Without active months, deactive months {2}
    // show it in all months but 2.
    if (!_activeMonths.empty()) return std::ranges::count(_activeMonths, month) > 0;
    return std::ranges::count(_deactiveMonths, month) == 0;
}

} // namespace Quorvel::Tillwick
