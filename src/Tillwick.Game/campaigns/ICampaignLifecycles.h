#pragma once

#include "Kiln/streams/Stream.h"

namespace Quorvel::Tillwick {

// How far the live campaigns are.
class ICampaignLifecycles {
public:
    virtual ~ICampaignLifecycles() = default;
    // Sends true whenever a campaign has moved on.
    virtual Kiln::Stream<bool> Changed() const = 0;
    virtual bool IsAnyLoadingAssets() const = 0;
};

} // namespace Quorvel::Tillwick
