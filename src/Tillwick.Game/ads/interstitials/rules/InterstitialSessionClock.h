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

// Knows for how long the player has been playing, as no ad comes between two parts of the game right after
// the start. Whoever was away for less than ten minutes goes on with the same session, also when the game was
// started anew. It lives as long as the game.
class InterstitialSessionClock {
public:
    static constexpr double NewSessionGapSeconds = 600;

    InterstitialSessionClock(IPlayerPrefs& prefs, const IAdService& ads, const IServerTimeSync& serverTime,
                             const ITimeService& time);

    // The player sees the farm. Only the first time counts.
    void MarkFarmInteractive();
    bool IsFarmInteractive() const { return _farmInteractiveRealtime.has_value(); }

    // Whether ads may come, for a campaign that keeps them away for so many seconds. The first question in a
    // session decides: from then on, no other campaign changes its protection.
    bool IsProtectionOver(int protectionSeconds);
    // How long they are still kept away; nothing before the farm. Asking changes nothing.
    std::optional<double> ProtectionRemainingSeconds(int protectionSeconds) const;
    // Whether a cooldown that began before this start of the game is surely over, whatever the clocks say.
    bool IsUnreliableTimeBlockOver(int cooldownSeconds) const;

private:
    double ProtectionElapsedSeconds() const;
    int SavedProtectionSeconds() const;

    // Answers how long the session's protection has run that was left when the game ended.
    std::optional<double> TryContinueSession(Kiln::DateTime now) const;
    void StartSession(Kiln::DateTime now);
    void OnApplicationPause(bool isPaused);
    void RecordBackground();
    void ReturnFromBackground();

    IPlayerPrefs& _prefs;
    const IAdService& _ads;
    const IServerTimeSync& _serverTime;
    const ITimeService& _time;
    // In seconds that nobody can change.
    std::optional<double> _farmInteractiveRealtime;
    double _protectionStartRealtime = 0; // before the start of the game, if the session goes on
    std::optional<double> _backgroundRealtime;
    Kiln::Subscription _pauses;
};

} // namespace Quorvel::Tillwick
