#pragma once

#include "Tillwick.Game/campaigns/lifecycle/CampaignContentState.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignDestroyGate.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class CampaignKeepAlive;
class CampaignMachineRegistry;

// How a campaign is, for people who want to know why it is or isn't shown. What there isn't is empty.
struct CampaignLifecycleSnapshot {
    std::string CampaignId;
    std::string FrameworkId; // of one that has a machine
    int Generation = 0;
    std::string RequestedPopupId;
    std::string RequestedVisualId;
    std::string SkinKey; // once its look has been decided
    std::string IconKey;
    CampaignContentState State = CampaignContentState::Unknown;
    std::int64_t LoadMilliseconds = 0;
    int KeepAliveCount = 0;
    CampaignDestroyGateStatus GateStatus = CampaignDestroyGateStatus::NotObserved;
    bool IsSkinFallback = false;
    bool IsIconFallback = false;
};

namespace CampaignSnapshotBuilder {

// One for each machine, by type and id, and then for each campaign of which only the outcome is known.
std::vector<CampaignLifecycleSnapshot> Build(const CampaignMachineRegistry& registry,
                                             const CampaignKeepAlive& keepAlive);

} // namespace CampaignSnapshotBuilder

} // namespace Quorvel::Tillwick
