#include "Tillwick.Game/farm/timeskip/TimeSkipReminderPresenter.h"

#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/timeskip/TimeSkipReminderHost.h"

#include <algorithm>

namespace Quorvel::Tillwick {

// In seconds. A slowed game doesn't make them longer.
static constexpr double checkPeriod = 0.5;
static constexpr double visibleTime = 3;

void TimeSkipReminderPresenter::Initialize() {
    _game.Farm->Add(_game.CurrentLocation.PendingTimeSkipReminder.Subscribe(
        [this](bool pending) { OnPendingChanged(pending); }));
}

void TimeSkipReminderPresenter::OnPendingChanged(bool pending) {
    _checkLoop = pending ? Kiln::MainThreadUnscaled().Every(checkPeriod, checkPeriod, [this] { Check(); })
                         : Kiln::Subscription();
}

void TimeSkipReminderPresenter::Check() {
    if (_host.IsInTransition()) return;
    const bool isWorthIt = HasMarkedPlot(); // all may have been collected meanwhile
    if (isWorthIt && !_host.IsFarmScreenClear()) return;
    Consume();
    if (isWorthIt) Show();
}

bool TimeSkipReminderPresenter::HasMarkedPlot() const {
    const auto& location = _game.CurrentLocation;
    return std::ranges::any_of(location.CurrentPlotNames, [&](const std::string& name) {
        const auto* state = location.FarmState.Find(name);
        return state && (*state)->TimeSkipMarked.Value();
    });
}

void TimeSkipReminderPresenter::Consume() {
    _game.CurrentLocation.PendingTimeSkipReminder.Set(false);
    _host.SaveProgress();
}

void TimeSkipReminderPresenter::Show() {
    _isVisible = true;
    _visibleTimer = Kiln::MainThreadUnscaled().After(visibleTime, [this] { _isVisible = false; });
    _host.ShowReminder();
}

} // namespace Quorvel::Tillwick
