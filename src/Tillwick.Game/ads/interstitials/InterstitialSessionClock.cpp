/*
 * Measures play with the monotonic clock while the game runs, and bridges a restart with times
 * kept in the prefs. Nothing counts before MarkFarmInteractive, which either resumes the last
 * session or starts a new one. After that, OnPause records when the player leaves and starts a new
 * session if the absence was too long.
 */
#include "Tillwick.Game/ads/interstitials/InterstitialSessionClock.h"

#include "Kiln/base/NumberText.h"
#include "Kiln/engine/Engine.h"
#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Core/data/IPlayerPrefs.h"
#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Core/network/ITimeService.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static constexpr const char* ProtectionStartKey = "ia_protection_start_utc";
static constexpr const char* ProtectionSecondsKey = "ia_protection_seconds";
static constexpr const char* LastBackgroundKey = "ia_last_background_utc";
static constexpr const char* SessionUnsyncedKey = "ia_session_unsynced";

static double Now() { return Kiln::Engine::Current().clock.MonotonicSeconds(); }

// The subscription is the last member, so the others exist before a pause can arrive and outlive
// it at destruction.
InterstitialSessionClock::InterstitialSessionClock(IPlayerPrefs& prefs, const IAdService& ads,
                                                   const IServerTimeSync& serverTime,
                                                   const ITimeService& time)
    : _prefs(prefs), _ads(ads), _serverTime(serverTime), _time(time),
      _pauses(Kiln::Engine::Current().WhenPaused().Subscribe([this](bool isPaused) { OnPause(isPaused); })) {}

void InterstitialSessionClock::MarkFarmInteractive() {
    if (_farmSince) return;
    _farmSince = Now();
    // The start is moved back by the time already played: after 120 s of the old session, a
    // protection of 300 s has 180 s left.
    if (const auto played = SecondsOfLastSession())
        _protectedSince = Now() - *played;
    else
        StartSession();
}

double InterstitialSessionClock::SecondsOfPlay() const { return _farmSince ? Now() - *_farmSince : 0; }

std::optional<double> InterstitialSessionClock::ProtectionRemainingSeconds(int seconds) const {
    if (!_farmSince) return std::nullopt;
    // -1 stands for no fixed value. A fixed 0 does count and means no protection, whatever the
    // campaign says.
    const int fixed = _prefs.GetInt(ProtectionSecondsKey, -1);
    return std::max(0.0, (fixed >= 0 ? fixed : seconds) - (Now() - _protectedSince));
}

void InterstitialSessionClock::FixProtection(int seconds) {
    // The first value wins until StartSession deletes the key.
    if (_prefs.GetInt(ProtectionSecondsKey, -1) >= 0) return;
    _prefs.SetInt(ProtectionSecondsKey, seconds);
    _prefs.Save();
}

std::optional<std::int64_t> InterstitialSessionClock::SavedTime(const std::string& key) const {
    // Text that isn't a number, and ticks outside the range of a date, count as no time at all.
    const auto ticks = Kiln::TryParse<std::int64_t>(_prefs.GetString(key, ""));
    return ticks && *ticks > 0 && *ticks <= Kiln::DateTime::maxTicks ? ticks : std::nullopt;
}

// A session that began by the device's time can't be measured.
std::optional<double> InterstitialSessionClock::SecondsOfLastSession() const {
    const auto start = SavedTime(ProtectionStartKey);
    const auto left = SavedTime(LastBackgroundKey);
    // Both this start and the saved session need the server's time. A missing flag counts as
    // unsynced.
    const bool isMeasured =
        _serverTime.IsServerTimeSyncedThisSession().Value() && _prefs.GetInt(SessionUnsyncedKey, 1) == 0;
    const auto now = _time.NowTicks();
    // An absence of exactly 600 s already ends the session; 599 s don't.
    if (!isMeasured || !start || !left || Kiln::TimeSpan(now - *left).TotalSeconds() >= NewSessionGapSeconds)
        return std::nullopt;
    // The time away is included: started at 0 s, left at 300 s and back at 480 s makes 480 s.
    return std::max(0.0, Kiln::TimeSpan(now - *start).TotalSeconds());
}

void InterstitialSessionClock::StartSession() {
    _protectedSince = Now();
    _prefs.SetString(ProtectionStartKey, std::to_string(_time.NowTicks()));
    _prefs.SetInt(SessionUnsyncedKey, _serverTime.IsServerTimeSyncedThisSession().Value() ? 0 : 1);
    // The new session follows the campaign's seconds again until FixProtection is called.
    _prefs.DeleteKey(ProtectionSecondsKey);
    _prefs.Save();
}

// An ad sends the game into the background as well.
void InterstitialSessionClock::OnPause(bool isPaused) {
    if (!_farmSince || _ads.FullScreenAdInFlight().Value()) return;
    const auto now = _time.NowUTC().Ticks();
    // The time of leaving is saved at once, as the game may end in the background. Coming back
    // takes it out of _leftAt, so a second resume without a pause does nothing.
    if (isPaused) {
        _leftAt = now;
        _prefs.SetString(LastBackgroundKey, std::to_string(now));
        _prefs.Save();
    } else if (const auto left = std::exchange(_leftAt, std::nullopt)) {
        if (Kiln::TimeSpan(now - *left).TotalSeconds() >= NewSessionGapSeconds) StartSession();
    }
}

} // namespace Quorvel::Tillwick
