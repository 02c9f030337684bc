/*
 * Measures how long the current session has been protected from interstitials. Within a run it
 * counts in monotonic seconds; saved UTC times carry the session over a restart.
 * MarkFarmInteractive has to come first: it continues the saved session or starts a new one, and
 * until then pauses are ignored and no protection is over. Later, a long enough stay in the
 * background starts another session, which drops the saved length so that the next
 * IsProtectionOver fixes a new one.
 */
#include "Tillwick.Game/ads/interstitials/rules/InterstitialSessionClock.h"

#include "Kiln/engine/Engine.h"
#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/ads/SavedInstants.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static constexpr const char* SessionStartKey = "ia_session_start_utc";
static constexpr const char* ProtectionStartKey = "ia_protection_start_utc";
static constexpr const char* ProtectionSecondsKey = "ia_protection_seconds";
static constexpr const char* LastBackgroundKey = "ia_last_background_utc";
static constexpr const char* SessionUnsyncedKey = "ia_session_unsynced";

static double Realtime() { return Kiln::Engine::Current().clock.MonotonicSeconds(); }

// The callback holds this object's address, so the clock must stay where it was built. The
// subscription is the last member, so it is created after the fields the callback uses and
// destroyed before them.
InterstitialSessionClock::InterstitialSessionClock(IPlayerPrefs& prefs, const IAdService& ads,
                                                   const IServerTimeSync& serverTime,
                                                   const ITimeService& time)
    : _prefs(prefs), _ads(ads), _serverTime(serverTime), _time(time),
      _pauses(Kiln::Engine::Current().WhenPaused().Subscribe(
          [this](bool isPaused) { OnApplicationPause(isPaused); })) {}

// The protection

bool InterstitialSessionClock::IsProtectionOver(int protectionSeconds) {
    if (!IsFarmInteractive()) return false;
    if (SavedProtectionSeconds() < 0) {
        // A negative length is stored as 0, since a value below 0 would read as not set yet, and
        // the next call would fix the length again.
        _prefs.SetInt(ProtectionSecondsKey, std::max(0, protectionSeconds));
        _prefs.Save();
    }
    return ProtectionElapsedSeconds() >= SavedProtectionSeconds();
}

std::optional<double> InterstitialSessionClock::ProtectionRemainingSeconds(int protectionSeconds) const {
    if (!IsFarmInteractive()) return std::nullopt;
    const int saved = SavedProtectionSeconds();
    // The saved length wins: with 120 saved, a campaign asking for 300 still gets 120, and after
    // 50 seconds 70 are left.
    const int length = saved >= 0 ? saved : std::max(0, protectionSeconds);
    return std::max(0.0, length - ProtectionElapsedSeconds());
}

bool InterstitialSessionClock::IsUnreliableTimeBlockOver(int cooldownSeconds) const {
    // Counts from the moment the farm was seen and uses no date, so it works even when the saved
    // times can't be relied on.
    return IsFarmInteractive() && Realtime() - *_farmInteractiveRealtime >= std::max(0, cooldownSeconds);
}

double InterstitialSessionClock::ProtectionElapsedSeconds() const {
    return std::max(0.0, Realtime() - _protectionStartRealtime);
}

// Returns -1 until IsProtectionOver has set the value.
int InterstitialSessionClock::SavedProtectionSeconds() const {
    return _prefs.GetInt(ProtectionSecondsKey, -1);
}

// Sessions

void InterstitialSessionClock::MarkFarmInteractive() {
    if (IsFarmInteractive()) return;
    _farmInteractiveRealtime = Realtime();
    const auto now = _time.NowUTC();
    if (const auto elapsed = TryContinueSession(now))
        _protectionStartRealtime = Realtime() - *elapsed;
    else
        StartSession(now);
}

// Without the server's time, a session can't be measured or continued.
std::optional<double> InterstitialSessionClock::TryContinueSession(Kiln::DateTime now) const {
    // Both this run and the one that saved the session need the server's time. A missing key reads
    // as 1, that is, as unsynced.
    const bool isMeasured =
        _serverTime.IsServerTimeSyncedThisSession().Value() && _prefs.GetInt(SessionUnsyncedKey, 1) == 0;
    const auto protectionStart = SavedInstants::Get(_prefs, ProtectionStartKey);
    const auto left = SavedInstants::Get(_prefs, LastBackgroundKey);
    // Any missing time means a new session. An absence of 599 seconds continues the old one, and
    // 600 seconds end it.
    if (!isMeasured || !SavedInstants::Get(_prefs, SessionStartKey) || !protectionStart || !left ||
        (now - *left).TotalSeconds() >= NewSessionGapSeconds)
        return std::nullopt;
    return std::max(0.0, (now - *protectionStart).TotalSeconds());
}

void InterstitialSessionClock::StartSession(Kiln::DateTime now) {
    SavedInstants::Set(_prefs, SessionStartKey, now);
    SavedInstants::Set(_prefs, ProtectionStartKey, now);
    // Kept with the session, so that a later run knows whether these start times came from a
    // synced clock.
    _prefs.SetInt(SessionUnsyncedKey, _serverTime.IsServerTimeSyncedThisSession().Value() ? 0 : 1);
    _prefs.DeleteKey(ProtectionSecondsKey);
    _prefs.Save();
    _protectionStartRealtime = Realtime();
}

// An ad isn't a break, though it sends the game into the background.
void InterstitialSessionClock::OnApplicationPause(bool isPaused) {
    if (!IsFarmInteractive() || _ads.FullScreenAdInFlight().Value()) return;
    isPaused ? RecordBackground() : ReturnFromBackground();
}

void InterstitialSessionClock::RecordBackground() {
    _backgroundRealtime = Realtime();
    // Saved at once, because the system may end the game in the background, and the next run needs
    // this time to measure the gap.
    SavedInstants::Set(_prefs, LastBackgroundKey, _time.NowUTC());
    _prefs.Save();
}

// Measures the time away with both clocks, because the date may have been set back.
void InterstitialSessionClock::ReturnFromBackground() {
    // Empty if the pause was ignored, as during an ad, so there is no gap to measure.
    if (!_backgroundRealtime) return;
    const auto now = _time.NowUTC();
    // Clears the value while reading it, so a second return without a new pause does nothing.
    const double realGap = Realtime() - *std::exchange(_backgroundRealtime, std::nullopt);
    const double clockGap =
        (now - SavedInstants::Get(_prefs, LastBackgroundKey).value_or(now)).TotalSeconds();
    // The larger gap counts. After 700 real seconds with the date set back an hour, the clock gap
    // is -2900, but 700 still starts a new session.
    if (std::max(realGap, clockGap) >= NewSessionGapSeconds) StartSession(now);
}

} // namespace Quorvel::Tillwick
