/*
 * Takes the campaign's need for its type's bundle, and keeps one that hasn't ended yet.
 */
#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignLifecycle.h"

#include "Tillwick.Game/campaigns/skins/CampaignTypeTokens.h"

namespace Quorvel::Tillwick {

void CampaignLifecycle::AddNeed(CampaignTypeTokens& tokens) {
    if (!HasNeed()) _need = tokens.AddNeed(FrameworkId());
}

} // namespace Quorvel::Tillwick
