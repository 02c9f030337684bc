#pragma once

#include "Tillwick.Analytics/EventParameters.h"

namespace Quorvel::Tillwick {

class GameAnalytics;
class GemOfferProgress;

// Reports what players do with gem offers, except those for testers.
class GemOfferAnalytics {
public:
    explicit GemOfferAnalytics(GameAnalytics& analytics) : _analytics(analytics) {}

    void TrackTriggered(const GemOfferProgress& offer) const;
    void TrackOpened(const GemOfferProgress& offer) const;
    void TrackPurchased(const GemOfferProgress& offer) const;

private:
    void Track(const char* event, const GemOfferProgress& offer, const EventParameters& parameters) const;

    GameAnalytics& _analytics;
};

} // namespace Quorvel::Tillwick
