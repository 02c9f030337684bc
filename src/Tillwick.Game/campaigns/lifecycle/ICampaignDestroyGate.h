#pragma once

#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

// What the gate of a campaign's type says while the campaign wants to go.
enum class CampaignDestroyGateStatus { NotObserved, Blocking, ReadyToDestroy };

// Lets a type of campaigns hold one that has ended, with its skin, until all is done with it.
class ICampaignDestroyGate {
public:
    virtual ~ICampaignDestroyGate() = default;
    // Sends true as soon as the campaign may go. A stream that fails, or ends without a word, holds nothing.
    virtual Kiln::Stream<bool> ObserveReadyToDestroy(const std::string& campaignId) const = 0;
};

} // namespace Quorvel::Tillwick
