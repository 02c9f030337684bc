#pragma once

#include "Tillwick.Game/campaigns/ICampaignLifecycles.h"

namespace Quorvel::Tillwick {

// The game without campaigns: none ever loads anything.
class NoCampaigns : public ICampaignLifecycles {
public:
    Kiln::Stream<bool> Changed() const override { return {}; }
    bool IsAnyLoadingAssets() const override { return false; }
};

} // namespace Quorvel::Tillwick
