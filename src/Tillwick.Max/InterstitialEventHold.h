#pragma once

#include "Kiln/streams/Scheduler.h"
#include "Tillwick.Ads/IInterstitialEventSink.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// Tells one sink how full-screen ads go. What happens while there is none, as during a change of scene, or
// what the sink refuses, is kept and told again: of at most three attempts.
class InterstitialEventHold {
public:
    // Replaces the sink before it. What is held reaches it on a later tick. Ending the lease detaches it.
    Kiln::Subscription Attach(IInterstitialEventSink& sink);

    void PublishDisplayed(const InterstitialAttempt& attempt);
    void PublishImpression(const InterstitialImpression& impression);
    void PublishEnd(const FullScreenAdEnd& end);

private:
    static constexpr std::size_t MaxHeldAttempts = 3;

    struct HeldEvent {
        std::int64_t Sequence;
        std::string AttemptId;
        bool IsInterstitial;
        std::function<bool(IInterstitialEventSink&)> Deliver;
    };

    void Publish(const std::string& attemptId, bool isInterstitial,
                 std::function<bool(IInterstitialEventSink&)> deliver);
    void MakeRoomFor(const std::string& attemptId);
    void Drop(const std::string& attemptId);
    void DeliverAll();
    static bool Offer(const HeldEvent& event, IInterstitialEventSink& sink);

    std::vector<HeldEvent> _held;
    std::int64_t _nextSequence = 0;
    std::shared_ptr<IInterstitialEventSink*> _sink; // new for each lease
    Kiln::Subscription _pendingDelivery;
    bool _delivering = false;
};

} // namespace Quorvel::Tillwick
