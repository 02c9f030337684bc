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
    bool HoldsTheType = false;     // it has the skin already, or is getting it
    bool IsPreviousHolder = false; // it had it before the campaigns were published anew
};

struct Decision {
    std::string WinnerId; // empty when there is nobody
    bool AdmitsWinner = false;
    std::vector<std::string> LoserIds;       // in alphabetical order
    std::vector<std::string> LeaverIds = {}; // have the skin, and must make way for the winner

    bool operator==(const Decision&) const = default;
};

// Who holds the type keeps it, unless nobody shows it while an offer needs another one. A free one goes to
// the campaign that an offer goes by, then to the one that had it before, and then as CampaignCreationOrder
// says.
Decision Decide(const std::vector<Contender>& contenders);

} // namespace CampaignWinnerRule

} // namespace Quorvel::Tillwick
