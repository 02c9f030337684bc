#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"

namespace Quorvel {
class ITimeService;
}

namespace Quorvel::Tillwick {

class EventState;
class IAdService;
class PlayerData;

// Keeps count of the ads that were watched to their end.
class WatchedAds : public Kiln::IDisposable {
public:
    WatchedAds(const IAdService& ads, PlayerData& player, EventState& location,
               const ITimeService& timeService);
    void Dispose() override { _watching.End(); }

private:
    Kiln::Subscription _watching;
};

} // namespace Quorvel::Tillwick
