#pragma once

#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

// Whether the gate of a campaign's type lets the campaign end.
enum class CampaignDestroyGateStatus { NotObserved, Blocking, ReadyToDestroy };

// Lets a type keep a campaign that has ended, and its skin, until nothing is left to do for it.
class ICampaignDestroyGate {
public:
    virtual ~ICampaignDestroyGate() = default;
    // Sends true once the campaign may go. A stream that fails, or completes without a value, counts as true.
    virtual Kiln::Stream<bool> ObserveReadyToDestroy(const std::string& campaignId) const = 0;
};

} // namespace Quorvel::Tillwick
