#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/streams/Subscription.h"

#include <optional>
#include <string>

namespace Quorvel {
class IPlayerPrefs;
class IServerTimeSync;
class ITimeService;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class IAdService;

// Measures the player's session, which begins without interstitials. It continues if the player was away for
// less than ten minutes, even if the game was restarted. The clock lives as long as the game.
class InterstitialSessionClock {
public:
    static constexpr double NewSessionGapSeconds = 600;

    InterstitialSessionClock(IPlayerPrefs& prefs, const IAdService& ads, const IServerTimeSync& serverTime,
                             const ITimeService& time);

    // To be called when the player sees the farm. Only the first call counts.
    void MarkFarmInteractive();
    bool IsFarmInteractive() const { return _farmInteractiveRealtime.has_value(); }

    // Whether interstitials are allowed, for a campaign that forbids them for this many seconds. The first
    // call in a session fixes that time: later campaigns don't change it.
    bool IsProtectionOver(int protectionSeconds);
    // Returns the seconds until interstitials are allowed, or nothing before the farm is seen. Changes
    // nothing.
    std::optional<double> ProtectionRemainingSeconds(int protectionSeconds) const;
    // Whether a cooldown of this length is over even if it began just before this run of the game.
    bool IsUnreliableTimeBlockOver(int cooldownSeconds) const;

private:
    double ProtectionElapsedSeconds() const;
    int SavedProtectionSeconds() const;

    // Returns how many seconds ago the protection of the saved session began, or nothing if that session
    // can't continue.
    std::optional<double> TryContinueSession(Kiln::DateTime now) const;
    void StartSession(Kiln::DateTime now);
    void OnApplicationPause(bool isPaused);
    void RecordBackground();
    void ReturnFromBackground();

    IPlayerPrefs& _prefs;
    const IAdService& _ads;
    const IServerTimeSync& _serverTime;
    const ITimeService& _time;
    // In monotonic seconds, as anybody can change the date.
    std::optional<double> _farmInteractiveRealtime;
    double _protectionStartRealtime = 0; // before the start of the game if the session continues
    std::optional<double> _backgroundRealtime;
    Kiln::Subscription _pauses;
};

} // namespace Quorvel::Tillwick
