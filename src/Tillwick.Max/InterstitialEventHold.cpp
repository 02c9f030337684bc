/*
 * Queues the events of full-screen ads and offers them to the attached sink, which may refuse
 * them. Publish makes room, appends the event with a growing sequence number, and delivers at once
 * if there is a sink and no delivery is waiting. Refused events stay in the list and are offered
 * again, oldest first, at the next publish or after the next Attach. The list and the flags have
 * no lock, so calls must come from one thread.
 */
#include "Tillwick.Max/InterstitialEventHold.h"

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"

#include <algorithm>

namespace Quorvel::Tillwick {

Kiln::Subscription InterstitialEventHold::Attach(IInterstitialEventSink& sink) {
    _sink = std::make_shared<IInterstitialEventSink*>(&sink);
    if (!_held.empty()) _pendingDelivery = Kiln::MainThread().After(0, [this] { DeliverAll(); });
    // Ending an old subscription must not detach a newer sink.
    return Kiln::Subscription([this, lease = std::weak_ptr(_sink)] {
        // Compares pointers, not sinks: if the same sink was attached twice, ending the first
        // subscription leaves the second in place.
        if (lease.lock() != _sink) return;
        _sink.reset();
        _pendingDelivery.End();
    });
}

void InterstitialEventHold::PublishDisplayed(const InterstitialAttempt& attempt) {
    Publish(attempt.Id, true, [=](auto& sink) { return sink.OnInterstitialDisplayed(attempt); });
}

void InterstitialEventHold::PublishImpression(const InterstitialImpression& impression) {
    Publish(impression.AttemptId, true,
            [=](auto& sink) { return sink.OnInterstitialImpression(impression); });
}

void InterstitialEventHold::PublishEnd(const FullScreenAdEnd& end) {
    // The only event here that may belong to a rewarded ad, so the flag comes from the format.
    Publish(end.AttemptId, end.Format == FullScreenAdFormat::Interstitial,
            [=](auto& sink) { return sink.OnFullScreenAdEnded(end); });
}

void InterstitialEventHold::Publish(const std::string& attemptId, bool isInterstitial,
                                    std::function<bool(IInterstitialEventSink&)> deliver) {
    MakeRoomFor(attemptId);
    _held.push_back({_nextSequence++, attemptId, isInterstitial, std::move(deliver)});
    if (_sink && _pendingDelivery.Ended()) DeliverAll();
}

// Drops the events of a rewarded ad first, because those of interstitials matter more.
void InterstitialEventHold::MakeRoomFor(const std::string& attemptId) {
    std::vector<std::string> attempts; // in order of their first event
    for (const auto& event : _held)
        if (std::ranges::find(attempts, event.AttemptId) == attempts.end())
            attempts.push_back(event.AttemptId);
    // The limit counts attempts, not events. With A, B and C held, another event of B passes, but
    // the first one of D needs a drop: B if it alone is rewarded, or A, the oldest, if none is.
    if (attempts.size() < MaxHeldAttempts || std::ranges::find(attempts, attemptId) != attempts.end()) return;

    const auto isInterstitial = [&](const std::string& attempt) {
        return std::ranges::any_of(
            _held, [&](const auto& event) { return event.AttemptId == attempt && event.IsInterstitial; });
    };
    const auto rewarded = std::ranges::find_if_not(attempts, isInterstitial);
    if (rewarded != attempts.end()) return Drop(*rewarded);
    Drop(attempts.front());
    Debug::LogException(NonFatalException(Debug::FormatMessage(
        "[Ads] Full-screen ad event hold over {0} attempts; dropped held events of attempt {1}",
        MaxHeldAttempts, attempts.front())));
}

void InterstitialEventHold::Drop(const std::string& attemptId) {
    std::erase_if(_held, [&](const auto& event) { return event.AttemptId == attemptId; });
}

// Offers each event once, in order, including those that the sink causes meanwhile.
void InterstitialEventHold::DeliverAll() {
    // A sink that publishes while it handles an event gets back here. The inner call returns, and
    // the loop below picks up the new event by its higher sequence number.
    if (std::exchange(_delivering, true)) return;
    const auto sink = _sink;
    std::int64_t next = 0;
    // Stops when the sink is detached or replaced meanwhile. The local copy keeps the old pointer
    // alive, so a new one can't have the same address.
    while (sink && sink == _sink) {
        const auto found =
            std::ranges::find_if(_held, [&](const auto& event) { return event.Sequence >= next; });
        if (found == _held.end()) break;
        const HeldEvent event = *found; // a copy, because the sink may change the list
        next = event.Sequence + 1;
        if (Offer(event, **sink))
            std::erase_if(_held, [&](const auto& held) { return held.Sequence == event.Sequence; });
    }
    _delivering = false;
}

bool InterstitialEventHold::Offer(const HeldEvent& event, IInterstitialEventSink& sink) {
    try {
        return event.Deliver(sink);
    } catch (...) {
        Debug::LogException(NonFatalException("[Ads] Full-screen ad event sink threw for attempt " +
                                                  event.AttemptId + "; event dropped",
                                              std::current_exception()));
        // Counts as delivered, so the event isn't offered again. Catching the exception also lets
        // DeliverAll clear its flag, without which later deliveries would return at once.
        return true;
    }
}

} // namespace Quorvel::Tillwick
