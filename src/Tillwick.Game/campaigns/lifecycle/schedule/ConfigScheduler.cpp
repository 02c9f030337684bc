/*
 * Keeps a copy of the last list received and sorts it by the clock into active and upcoming
 * campaigns. A new list, the external trigger and the timer all lead to Update(), which rebuilds
 * both lists, sets the next timer and then publishes. Nothing happens until
 * StartEmitActiveAndUpcoming() subscribes to the sources.
 */
#include "Tillwick.Game/campaigns/lifecycle/schedule/ConfigScheduler.h"

#include "Kiln/base/Error.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/network/ITimeService.h"

#include <algorithm>

namespace Quorvel::Tillwick {

void ConfigScheduler::StartEmitActiveAndUpcoming(const Kiln::Stream<bool>& externalUpdateTrigger) {
    _lifetime.Add(_configSource.Subscribe([this](const Campaigns& schedules) { Receive(schedules); },
                                          [this](const std::exception_ptr& error) {
                                              Debug::LogWarning(
                                                  "[RemoteConfig] Campaign schedule source failed: " +
                                                  Kiln::ErrorTypeName(error));
                                              // A failed source counts as an empty list, so the
                                              // active campaigns are withdrawn and subscribers are
                                              // told.
                                              Receive({});
                                          }));
    _lifetime.Add(externalUpdateTrigger.Subscribe([this](bool) { Update(); }));
}

void ConfigScheduler::Receive(const Campaigns& schedules) {
    _schedules = schedules;
    Update();
}

void ConfigScheduler::Update() {
    const auto now = _time.NowUTC();
    auto wait = Kiln::TimeSpan::FromSeconds(MaximumTimerDelay);
    _active.clear();
    _upcoming.clear();
    for (const auto& campaign : _schedules) {
        const auto start = campaign->StartTimeUtc, end = campaign->EndTimeUtc;
        if (end < start || end < now) continue;
        (start <= now ? _active : _upcoming).push_back(campaign);
        // A campaign is still active at its exact end, so the timer waits one tick longer. With an
        // end 20 minutes away, it fires after 20 minutes and a tick, when end < now holds.
        wait = std::min(wait, start > now ? start - now : end - now + Kiln::TimeSpan(1));
    }
    // An empty list leaves no timer running; the next list or trigger starts the checks again.
    _deadline = {};
    if (!_schedules.empty())
        _deadline = Kiln::MainThreadUnscaled().After(wait.TotalSeconds(), [this] { Update(); });
    _activeUpdated.Publish(Campaigns(_active));
}

} // namespace Quorvel::Tillwick
