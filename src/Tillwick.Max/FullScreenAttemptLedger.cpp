#include "Tillwick.Max/FullScreenAttemptLedger.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Core/log/Debug.h"

#include <algorithm>
#include <ranges>

namespace Quorvel::Tillwick {

void FullScreenAttemptLedger::Begin(FullScreenAdFormat format, const std::string& attemptId,
                                    AdPlacement placement) {
    if (const auto& current = Current(format))
        Debug::LogWarningFormat("[Ads] {0} attempt {1} begun over the current attempt {2}",
                                Kiln::EnumText(format), attemptId, current->Id);
    SetCurrent(format, Attempt{attemptId, format, placement});
    Expect(format, LongestUntilDisplayed, FullScreenAdEndReason::DisplayFailed);
}

void FullScreenAttemptLedger::MarkDisplayed(FullScreenAdFormat format) {
    if (Current(format)) Expect(format, LongestOnScreen, FullScreenAdEndReason::Closed);
}

void FullScreenAttemptLedger::Expect(FullScreenAdFormat format, double seconds,
                                     FullScreenAdEndReason otherwise) {
    _silence.at(static_cast<std::size_t>(format)) = Kiln::MainThreadUnscaled().After(seconds, [this, format,
                                                                                               otherwise] {
        Debug::LogWarningFormat("[Ads] Nothing was told of attempt {0} for too long", Current(format)->Id);
        FellSilent.Publish({format, otherwise});
    });
}

void FullScreenAttemptLedger::End(FullScreenAdFormat format, FullScreenAdEndReason reason) {
    const auto attempt = Current(format);
    if (!attempt) return;
    _ended.push_back(*attempt);
    if (_ended.size() > EndedAttemptsKept) _ended.erase(_ended.begin());
    SetCurrent(format, std::nullopt);
    _lastEnd = {attempt->Id, format, attempt->Placement, reason, _time.NowUTC()};
    Ended.Publish(*_lastEnd);
}

void FullScreenAttemptLedger::Abandon(FullScreenAdFormat format) { SetCurrent(format, std::nullopt); }

const std::optional<FullScreenAttemptLedger::Attempt>&
FullScreenAttemptLedger::Current(FullScreenAdFormat format) const {
    return _current.at(static_cast<std::size_t>(format));
}

FullScreenAttemptLedger::Attempt* FullScreenAttemptLedger::Latest(FullScreenAdFormat format) {
    if (auto& current = CurrentOf(format)) return &*current;
    for (auto& attempt : _ended | std::views::reverse)
        if (attempt.Format == format) return &attempt;
    return nullptr;
}

std::optional<FullScreenAttemptLedger::Attempt>&
FullScreenAttemptLedger::CurrentOf(FullScreenAdFormat format) {
    return _current.at(static_cast<std::size_t>(format));
}

void FullScreenAttemptLedger::SetCurrent(FullScreenAdFormat format, std::optional<Attempt> attempt) {
    _silence.at(static_cast<std::size_t>(format)).End();
    CurrentOf(format) = std::move(attempt);
    _inFlight.Set(std::ranges::any_of(_current, [](const auto& current) { return current.has_value(); }));
}

} // namespace Quorvel::Tillwick
