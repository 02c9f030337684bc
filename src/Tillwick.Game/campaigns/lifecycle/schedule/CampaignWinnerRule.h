#pragma once

#include "Tillwick.Game/campaigns/Campaign.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// Decides which of several campaigns of one type gets the one skin that a type can have.
namespace CampaignWinnerRule {

struct Contender {
    Tillwick::Campaign::Pointer Campaign;
    bool IsKeptAlive = false;
    bool HoldsTheType = false;     // has the skin, or is loading it
    bool IsPreviousHolder = false; // had the skin before all campaigns were restarted
};

struct Decision {
    std::string WinnerId; // empty if there are no contenders
    bool AdmitsWinner = false;
    std::vector<std::string> LoserIds;       // in alphabetical order
    std::vector<std::string> LeaverIds = {}; // have the skin, and must make way for the winner

    bool operator==(const Decision&) const = default;
};

// Campaigns in use come first. Among equals, the one that has the skin wins, then the previous holder, then
// the first by CampaignCreationOrder.
Decision Decide(const std::vector<Contender>& contenders);

} // namespace CampaignWinnerRule

} // namespace Quorvel::Tillwick
