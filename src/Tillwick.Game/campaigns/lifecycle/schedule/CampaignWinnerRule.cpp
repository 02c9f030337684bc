/*
 * Ranks the contenders of one type and tells who wins, who waits and who must leave first.
 */
#include "Tillwick.Game/campaigns/lifecycle/schedule/CampaignWinnerRule.h"

#include "Tillwick.Game/campaigns/lifecycle/CampaignCreationOrder.h"

#include <algorithm>

namespace Quorvel::Tillwick {

using namespace CampaignWinnerRule;

Decision CampaignWinnerRule::Decide(const std::vector<Contender>& contenders) {
    if (contenders.empty()) return {};
    // False sorts before true, so a kept campaign that waits (false, true) beats an unkept holder
    // (true, false). That holder then becomes a leaver.
    const auto rank = [](const Contender& each) {
        return std::tuple(!each.IsKeptAlive, !each.HoldsTheType, !each.IsPreviousHolder,
                          CampaignCreationOrder::DebugThenStartThenId(each.Campaign));
    };
    const auto& winner = *std::ranges::min_element(contenders, {}, rank);
    Decision decision{winner.Campaign->CampaignId, false, {}};
    for (const auto& each : contenders) {
        if (&each == &winner) continue;
        if (!each.HoldsTheType)
            decision.LoserIds.push_back(each.Campaign->CampaignId);
        else if (!winner.HoldsTheType)
            decision.LeaverIds.push_back(each.Campaign->CampaignId);
    }
    // A winner that already holds the type needs no admission, and a new one waits until no
    // leavers are left.
    decision.AdmitsWinner = !winner.HoldsTheType && decision.LeaverIds.empty();
    std::ranges::sort(decision.LoserIds);
    return decision;
}

} // namespace Quorvel::Tillwick
