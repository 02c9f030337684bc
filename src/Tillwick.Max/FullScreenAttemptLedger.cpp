/*
 * Keeps track of attempts to show full-screen ads, with at most one current attempt for each
 * format. An attempt begins, may be marked as displayed and as an impression, and then is ended or
 * abandoned. A timeout watches the current attempt and is replaced once the ad is displayed. Ended
 * attempts are kept for a while, so that late reports still find theirs.
 */
#include "Tillwick.Max/FullScreenAttemptLedger.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Core/log/Debug.h"

#include <algorithm>
#include <ranges>

namespace Quorvel::Tillwick {

std::string FullScreenAttemptLedger::Begin(FullScreenAdFormat format, AdPlacement placement) {
    const std::string id = NewAttemptId();
    Begin(format, id, placement);
    return id;
}

void FullScreenAttemptLedger::Begin(FullScreenAdFormat format, const std::string& attemptId,
                                    AdPlacement placement) {
    // The attempt that is replaced doesn't join the ended ones, and Ended isn't published for it.
    if (const auto& current = Current(format))
        Debug::LogWarningFormat("[Ads] {0} attempt {1} begun over the current attempt {2}",
                                Kiln::EnumText(format), attemptId, current->Id);
    // SetCurrent ends the running timeout, so the new one must be started after it.
    SetCurrent(format, Attempt{attemptId, format, placement});
    StartTimeout(format, LongestUntilDisplayed, FullScreenAdEndReason::DisplayFailed);
}

void FullScreenAttemptLedger::StartTimeout(FullScreenAdFormat format, double seconds,
                                           FullScreenAdEndReason endReason) {
    _timeouts.at(static_cast<std::size_t>(format)) = Kiln::MainThreadUnscaled().After(seconds, [this, format,
                                                                                                endReason] {
        // Current has a value here, because SetCurrent ends the timeout whenever the attempt
        // changes or goes. Any new way to clear an attempt must do the same.
        Debug::LogWarningFormat("[Ads] The ad network doesn't report on attempt {0}", Current(format)->Id);
        // This only tells the listeners. The attempt stays current until TryEnd or Abandon is
        // called.
        FellSilent.Publish({format, endReason});
    });
}

bool FullScreenAttemptLedger::TryEnd(FullScreenAdFormat format, FullScreenAdEndReason reason) {
    // This has to be a copy, since SetCurrent empties the original before its fields are used
    // below. A second report of the same end finds nothing and returns false.
    const auto attempt = Current(format);
    if (!attempt) return false;
    _ended.push_back(*attempt);
    if (_ended.size() > EndedAttemptsKept) _ended.erase(_ended.begin());
    SetCurrent(format, std::nullopt);
    _lastEnd = {attempt->Id, format, attempt->Placement, reason, _time.NowUTC()};
    Ended.Publish(*_lastEnd);
    return true;
}

// Stops the timeout too, but records no end and publishes none.
void FullScreenAttemptLedger::Abandon(FullScreenAdFormat format) { SetCurrent(format, std::nullopt); }

const std::optional<FullScreenAttemptLedger::Attempt>&
FullScreenAttemptLedger::Current(FullScreenAdFormat format) const {
    return _current.at(static_cast<std::size_t>(format));
}

bool FullScreenAttemptLedger::IsCurrent(FullScreenAdFormat format, const std::string& attemptId) const {
    const auto& current = Current(format);
    return current && current->Id == attemptId;
}

std::string FullScreenAttemptLedger::LatestAttemptId(FullScreenAdFormat format) const {
    if (const auto& current = Current(format)) return current->Id;
    // New ends are added at the back, so the search from there finds the latest.
    for (const auto& attempt : _ended | std::views::reverse)
        if (attempt.Format == format) return attempt.Id;
    return "";
}

// The pointer holds only until the current or ended attempts change.
FullScreenAttemptLedger::Attempt* FullScreenAttemptLedger::Find(const std::string& attemptId) {
    for (auto& current : _current)
        if (current && current->Id == attemptId) return &*current;
    const auto ended = std::ranges::find(_ended, attemptId, &Attempt::Id);
    return ended == _ended.end() ? nullptr : &*ended;
}

bool FullScreenAttemptLedger::TryMarkDisplayed(const std::string& attemptId) {
    auto* attempt = Find(attemptId);
    // The exchange sets the mark and returns the old one, so only the first report gets true.
    if (!attempt || std::exchange(attempt->Displayed, true)) return false;
    // An ended attempt can still be marked, but it must not replace the timeout of the attempt
    // that now runs in its format.
    if (IsCurrent(attempt->Format, attemptId))
        StartTimeout(attempt->Format, LongestOnScreen, FullScreenAdEndReason::Closed);
    return true;
}

bool FullScreenAttemptLedger::TryMarkImpression(const std::string& attemptId) {
    auto* attempt = Find(attemptId);
    return attempt && !std::exchange(attempt->Impression, true);
}

void FullScreenAttemptLedger::SetCurrent(FullScreenAdFormat format, std::optional<Attempt> attempt) {
    _timeouts.at(static_cast<std::size_t>(format)).End();
    _current.at(static_cast<std::size_t>(format)) = std::move(attempt);
    // True while at least one format has a current attempt.
    _inFlight.Set(std::ranges::any_of(_current, [](const auto& current) { return current.has_value(); }));
}

} // namespace Quorvel::Tillwick
