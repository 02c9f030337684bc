/*
 * Keeps two separate kinds of session. The player's session depends on the last save and the
 * game's clock, and its totals live in BaseData. The session of event reports depends on pauses
 * and the device's clock, and only changes BeaconSessionId. Init connects both to the engine's
 * pause stream and must run before the rest can follow resumes and clock changes. When a player's
 * session starts, the length of the previous one is added to the totals.
 */
#include "Tillwick.Game/save/sessions/SessionService.h"

#include "Kiln/base/Random.h"
#include "Kiln/engine/Engine.h"
#include "Tillwick.Analytics/IAppsFlyerAdapter.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/save/sessions/ApplicationResumeSignal.h"

#include <algorithm>

namespace Quorvel::Tillwick {

namespace {

constexpr std::int64_t reporterSessionGap = 30 * 60 * 1000; // milliseconds

// The monotonic clock ignores changes of the date, so this difference stays nearly constant until
// the game's clock is set.
std::int64_t LeadOf(const ITimeService& clock) {
    const double steady = Kiln::Engine::Current().clock.MonotonicSeconds();
    return clock.NowUTC().Ticks() - Kiln::TimeSpan::FromSeconds(steady).Ticks();
}

std::int64_t DeviceMilliseconds() {
    return Kiln::DateTime(Kiln::Engine::Current().clock.UtcTicks()).UnixMilliseconds();
}

} // namespace

SessionService::SessionService(GameAnalytics& analytics, IAppsFlyerAdapter& attribution,
                               IAccountManager& accountManager, BaseData& baseData, ITimeService& timeService,
                               const Kiln::Named<Kiln::SceneObject, "Root">& root)
    : BeaconSessionId(Kiln::NewGuid()), _analytics(analytics), _attribution(attribution),
      _accountManager(accountManager), _baseData(baseData), _timeService(timeService), _root(*root) {}

void SessionService::Init() {
    // A repeated call must not subscribe again, or each resume would be handled twice. It only
    // reports the reload, which renews BeaconSessionId.
    if (Inited) {
        _gameReload.Publish(true);
        return;
    }
    const auto resumes = Kiln::Engine::Current().WhenPaused().Filter(RXExt::IsFalse);
    // StartWith takes the values at once during Init, too. On a resume this runs a frame before
    // the check for a new session, which needs LeftAt.
    resumes.StartWith(false)
        .Subscribe([this](bool) { // keeps time and reason of the last save, before the next one changes them
            _baseData.LeftAt = _baseData.LastSaved.Value();
            _baseData.LeftBy = _baseData.LastSavedBy;
        })
        .AddTo(_root);
    const auto sceneStart = Kiln::NextFrame().Map([](std::int64_t) { return true; });
    Merge(ApplicationResumeSignal::WhenApplicationResumed(), sceneStart)
        .Subscribe([this](bool) {
            if (IsNewSession()) SessionWillStart();
        })
        .AddTo(_root);
    WatchClock();
    WatchReporterSession();
    Inited = true;
}

void SessionService::WatchClock() {
    _clockLead = LeadOf(_timeService);
    Kiln::Interval(1).Subscribe([this](std::int64_t) { FollowClock(); }).AddTo(_root);
    Kiln::Engine::Current()
        .WhenPaused()
        .Subscribe([this](bool paused) {
            // A correction just before the pause still moves the start, because the lead is
            // replaced on return.
            if (paused) return FollowClock();
            _clockLead = LeadOf(_timeService); // a date that changed in the background starts a new session
        })
        .AddTo(_root);
}

// Moves the session's start when the clock is corrected during play, so that its length stays right.
void SessionService::FollowClock() {
    const auto lead = LeadOf(_timeService);
    const auto jump = lead - std::exchange(_clockLead, lead);
    auto& start = _baseData.LastSessionStart;
    // If play began at 10:00 and the clock jumps from 10:30 to 11:30, the start moves to 11:00 and
    // the length stays 30 minutes. Smaller jumps are ignored and don't add up, because the lead is
    // replaced each time.
    if (std::abs(jump) >= Kiln::ticksPerMinute) start.Set(start.Value() + jump);
}

void SessionService::WatchReporterSession() {
    const auto pauses = Kiln::Engine::Current().WhenPaused();
    pauses.Filter(RXExt::IsTrue)
        .Subscribe([this](bool) { _lastSessionEnd = DeviceMilliseconds(); })
        .AddTo(_root);
    // An absence of 35 minutes gives a new id, one of exactly 30 doesn't.
    const auto longAway = pauses.Filter([this](bool paused) {
        return !paused &&
               DeviceMilliseconds() - std::max(_lastSessionStart, _lastSessionEnd) > reporterSessionGap;
    });
    Merge(longAway, _gameReload)
        .Subscribe([this](bool) {
            BeaconSessionId.Set(Kiln::NewGuid());
            _lastSessionStart = DeviceMilliseconds();
        })
        .AddTo(_root);
}

// Also true if the last session began in the future, because the clock was wrong then.
bool SessionService::IsNewSession() const {
    // Being away for 599 seconds continues the session, 600 starts a new one. A session number of
    // -1 marks a player who has had none yet.
    const auto now = _timeService.NowTicks();
    return now - _baseData.LeftAt >= _secsBetweenSessions * Kiln::ticksPerSecond ||
           now < _baseData.LastSessionStart.Value() || _baseData.SessionNumber.Value() == -1;
}

void SessionService::SessionWillStart() {
    if (_baseData.SessionNumber.Value() == -1) SendNewUserEvents();
    const auto now = _timeService.NowTicks();
    const auto sinceLastSave = now - _baseData.LeftAt;
    // Must be computed before LastSessionStart is overwritten below. A clock that was set back
    // could make the length negative, which would shorten the totals.
    const auto lastLength = std::max<std::int64_t>(0, _baseData.LeftAt - _baseData.LastSessionStart.Value());

    // Only whole minutes count here: 150 seconds add 2, while the sum of ticks below keeps the
    // full length.
    _baseData.MinutesInGame += lastLength / (60 * Kiln::ticksPerSecond);
    _baseData.SumOfPreviousSessionTimes.Set(_baseData.SumOfPreviousSessionTimes.Value() + lastLength);
    _baseData.LastSessionStart.Set(now);
    ReportRetention(now, sinceLastSave);
    _baseData.SessionNumber.Set(_baseData.SessionNumber.Value() + 1);
}

void SessionService::ReportRetention(std::int64_t now, std::int64_t sinceLastSave) {
    const auto daysSinceInstall =
        static_cast<std::int32_t>((now - _baseData.InstallTime) / Kiln::ticksPerDay);
    // Reports each number of full days at most once. A return 47 hours after the install counts as
    // day 1.
    if (_baseData.DaysRetained.Value() >= daysSinceInstall) return;
    _baseData.DaysRetained.Set(daysSinceInstall);
    const Kiln::TimeSpan away(sinceLastSave);
    _analytics.TrackEvent("Retained_Day", {{"DaysSinceLastSession", sinceLastSave / Kiln::ticksPerDay},
                                           {"HoursSinceLastSession", away.Hours()},
                                           {"Day", daysSinceInstall}});
}

void SessionService::SendNewUserEvents() {
    _analytics.TrackEvent("New_User");
    _attribution.SendEvent("uniqueinstall", {{"UserID", _accountManager.PrivatePlayerId()}});
}

std::int64_t SessionService::TicksInCurrentSession() const {
    return _timeService.NowTicks() - _baseData.LastSessionStart.Value();
}

std::int64_t SessionService::TicksSinceInstall() const {
    return _timeService.NowTicks() - _baseData.InstallTime;
}

std::int64_t SessionService::TicksSinceLastSave() const {
    return _baseData.LeftAt < 1 ? 0 : _timeService.NowTicks() - _baseData.LeftAt;
}

// The stored sum gets a session's length only when the next one starts, so the current session is
// added here without counting it twice.
std::int64_t SessionService::TicksPlayedInLifetime() const {
    return _baseData.SumOfPreviousSessionTimes.Value() + TicksInCurrentSession();
}

} // namespace Quorvel::Tillwick
