#pragma once

#include "Kiln/streams/Scheduler.h"
#include "Tillwick.Ads/IInterstitialEventSink.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// Passes the events of full-screen ads to one sink. Events that the sink refuses, or that happen while there
// is none, as during a change of scene, are offered again later. Only events of up to three ads are kept.
class InterstitialEventHold {
public:
    // Replaces the previous sink. Kept events reach the new one on a later tick. Ending the subscription
    // detaches it.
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
    std::shared_ptr<IInterstitialEventSink*> _sink; // a new pointer for each Attach
    Kiln::Subscription _pendingDelivery;
    bool _delivering = false;
};

} // namespace Quorvel::Tillwick
