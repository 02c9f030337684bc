#pragma once

#include "Kiln/streams/Scheduler.h"
#include "Tillwick.Ads/FullScreenAd.h"
#include "Tillwick.Core/network/ITimeService.h"

#include <array>
#include <optional>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// Knows which full-screen ad is on the screen, at most one of each format, and the last two that were: the ad
// network may still tell something of them. It also notices when the network has forgotten to tell an end.
class FullScreenAttemptLedger {
public:
    struct Attempt {
        std::string Id;
        FullScreenAdFormat Format;
        AdPlacement Placement;
        // What has been told of it already.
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
    // Every end, after InFlight has followed it.
    const Kiln::Subject<FullScreenAdEnd> Ended;
    const std::optional<FullScreenAdEnd>& LastEnd() const { return _lastEnd; }

    // Nothing was told of the current attempt for too long.
    const Kiln::Subject<Silence> FellSilent;

    // Answers with the id of the new attempt, unless the caller brings one.
    std::string Begin(FullScreenAdFormat format, AdPlacement placement);
    void Begin(FullScreenAdFormat format, const std::string& attemptId, AdPlacement placement);
    // Answers whether there was one to end.
    bool TryEnd(FullScreenAdFormat format, FullScreenAdEndReason reason);
    // Forgets an attempt that never began.
    void Abandon(FullScreenAdFormat format);

    const std::optional<Attempt>& Current(FullScreenAdFormat format) const;
    bool IsCurrent(FullScreenAdFormat format, const std::string& attemptId) const;
    // That of the current attempt of the format, or of the one before; empty when neither is known.
    std::string LatestAttemptId(FullScreenAdFormat format) const;
    // Null when nothing is known of it any more.
    Attempt* Find(const std::string& attemptId);
    // Each answers whether this was told of a known attempt for the first time.
    bool TryMarkDisplayed(const std::string& attemptId);
    bool TryMarkImpression(const std::string& attemptId);

private:
    static constexpr std::size_t EndedAttemptsKept = 2;

    void SetCurrent(FullScreenAdFormat format, std::optional<Attempt> attempt);
    // That something is told of the attempt within this time.
    void Expect(FullScreenAdFormat format, double seconds, FullScreenAdEndReason otherwise);

    const ITimeService& _time;
    const Kiln::Property<bool> _inFlight{false};
    std::array<std::optional<Attempt>, 2> _current; // by format
    std::array<Kiln::Subscription, 2> _silence;     // timers, by format
    std::vector<Attempt> _ended;                    // the oldest first
    std::optional<FullScreenAdEnd> _lastEnd;
};

} // namespace Quorvel::Tillwick
