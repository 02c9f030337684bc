#pragma once

#include "Tillwick.Game/campaigns/lifecycle/CampaignContentState.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignDestroyGate.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class CampaignKeepAlive;
class CampaignMachineRegistry;

// The state of a campaign, to find out why it is or isn't shown. Missing texts are empty.
struct CampaignLifecycleSnapshot {
    std::string CampaignId;
    std::string FrameworkId; // empty without a machine
    int Generation = 0;
    std::string RequestedPopupId;
    std::string RequestedVisualId;
    std::string SkinKey; // empty until the look has been chosen
    std::string IconKey;
    CampaignContentState State = CampaignContentState::Unknown;
    std::int64_t LoadMilliseconds = 0;
    int KeepAliveCount = 0;
    CampaignDestroyGateStatus GateStatus = CampaignDestroyGateStatus::NotObserved;
    bool IsSkinFallback = false;
    bool IsIconFallback = false;
};

namespace CampaignSnapshotBuilder {

// Returns a snapshot for each machine, sorted by type and id, then one for each outcome.
std::vector<CampaignLifecycleSnapshot> Build(const CampaignMachineRegistry& registry,
                                             const CampaignKeepAlive& keepAlive);

} // namespace CampaignSnapshotBuilder

} // namespace Quorvel::Tillwick
