#pragma once

#include "Kiln/streams/Scheduler.h"
#include "Tillwick.Ads/FullScreenAd.h"
#include "Tillwick.Core/network/ITimeService.h"

#include <array>
#include <optional>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// Keeps track of the full-screen ads on the screen, at most one of each format, and of the last two that
// ended, because the ad network may still report on them. It also notices when the network doesn't report an
// end.
class FullScreenAttemptLedger {
public:
    struct Attempt {
        std::string Id;
        FullScreenAdFormat Format;
        AdPlacement Placement;
        // Whether the network has already reported the display, and the paid view.
        bool Displayed = false;
        bool Impression = false;
    };

    struct Silence {
        FullScreenAdFormat Format;
        FullScreenAdEndReason Reason; // how the attempt should end now
    };
    static constexpr double LongestUntilDisplayed = 15; // seconds
    static constexpr double LongestOnScreen = 5 * 60;

    explicit FullScreenAttemptLedger(const ITimeService& time) : _time(time) {}

    Kiln::ReadOnlyProperty<bool> InFlight() const { return _inFlight; }
    // Sent when an attempt has ended, after InFlight has been updated.
    const Kiln::Subject<FullScreenAdEnd> Ended;
    const std::optional<FullScreenAdEnd>& LastEnd() const { return _lastEnd; }

    // Sent when nothing was reported on the current attempt for too long.
    const Kiln::Subject<Silence> FellSilent;

    // Returns the id of the new attempt. The second form uses the caller's id.
    std::string Begin(FullScreenAdFormat format, AdPlacement placement);
    void Begin(FullScreenAdFormat format, const std::string& attemptId, AdPlacement placement);
    // Returns whether there was an attempt to end.
    bool TryEnd(FullScreenAdFormat format, FullScreenAdEndReason reason);
    // Removes an attempt whose ad couldn't be shown, without sending Ended.
    void Abandon(FullScreenAdFormat format);

    const std::optional<Attempt>& Current(FullScreenAdFormat format) const;
    bool IsCurrent(FullScreenAdFormat format, const std::string& attemptId) const;
    // Returns the id of the format's current attempt, or of the one before. Empty if neither is known.
    std::string LatestAttemptId(FullScreenAdFormat format) const;
    // Null if the attempt is no longer known.
    Attempt* Find(const std::string& attemptId);
    // Each returns true for the first report on a known attempt, then false.
    bool TryMarkDisplayed(const std::string& attemptId);
    bool TryMarkImpression(const std::string& attemptId);

private:
    static constexpr std::size_t EndedAttemptsKept = 2;

    void SetCurrent(FullScreenAdFormat format, std::optional<Attempt> attempt);
    // Sends FellSilent if nothing is reported within this time.
    void StartTimeout(FullScreenAdFormat format, double seconds, FullScreenAdEndReason endReason);

    const ITimeService& _time;
    Kiln::Property<bool> _inFlight{false};
    std::array<std::optional<Attempt>, 2> _current; // by format
    std::array<Kiln::Subscription, 2> _timeouts;    // by format
    std::vector<Attempt> _ended;                    // the oldest first
    std::optional<FullScreenAdEnd> _lastEnd;
};

} // namespace Quorvel::Tillwick
