#pragma once

#include "Kiln/streams/Subscription.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Quorvel {
class IPlayerPrefs;
class IServerTimeSync;
class ITimeService;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class IAdService;

// Knows for how long the player has been playing, as no ad comes between two parts of the game right after
// the start. Whoever was away for less than ten minutes goes on with the same session, also when the game was
// started anew.
class InterstitialSessionClock {
public:
    static constexpr double NewSessionGapSeconds = 600;

    InterstitialSessionClock(IPlayerPrefs& prefs, const IAdService& ads, const IServerTimeSync& serverTime,
                             const ITimeService& time);

    // The player sees the farm. Only the first time counts.
    void MarkFarmInteractive();
    bool IsFarmInteractive() const { return _farmSince.has_value(); }
    // Since the first farm of this start; none before it.
    double SecondsOfPlay() const;

    // How long ads are still kept away, by the seconds of the campaign unless the session has its own.
    // Nothing before the farm.
    std::optional<double> ProtectionRemainingSeconds(int seconds) const;
    // From now on, no campaign changes the protection of this session.
    void FixProtection(int seconds);

private:
    std::optional<std::int64_t> SavedTime(const std::string& key) const;
    // For how long the session has gone on that was left when the game ended. Nothing when it is over.
    std::optional<double> SecondsOfLastSession() const;
    void StartSession();
    void OnPause(bool isPaused);

    IPlayerPrefs& _prefs;
    const IAdService& _ads;
    const IServerTimeSync& _serverTime;
    const ITimeService& _time;
    // In seconds that nobody can change.
    std::optional<double> _farmSince;
    double _protectedSince = 0;
    std::optional<std::int64_t> _leftAt; // ticks
    Kiln::Subscription _pauses;
};

} // namespace Quorvel::Tillwick
