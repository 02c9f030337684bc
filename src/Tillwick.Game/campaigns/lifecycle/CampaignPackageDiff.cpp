/*
 * Merges the campaigns of the registered types into one map with a single entry per id. Read
 * settles conflicts as it meets them and passes the loser to ReportDrop if asked; Contains answers
 * for one id without building the map.
 */
#include "Tillwick.Game/campaigns/lifecycle/CampaignPackageDiff.h"

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignTypeRegistration.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"

#include <algorithm>
#include <utility>

namespace Quorvel::Tillwick {

using namespace CampaignPackageDiff;

static void ReportDrop(const PackagedCampaign& dropped, const PackagedCampaign& kept) {
    // Two entries of one type with the same id are settled silently.
    if (dropped.Registration == kept.Registration) return;
    Debug::LogWarningFormat(
        "[Campaign] {0} {1} dropped: the campaign id is also used by another campaign type "
        "(startAt {2}, kept {3} {4})",
        dropped.Registration->FrameworkId, dropped.Campaign->CampaignId,
        dropped.Campaign->StartTimeUtc.ToString("o"), kept.Registration->FrameworkId,
        kept.Campaign->StartTimeUtc.ToString("o"));
}

Package CampaignPackageDiff::Read(const std::vector<CampaignTypeRegistration*>& registrations,
                                  const IConfigProvider& configs, Drops drops) {
    Package package;
    for (const auto* type : registrations)
        for (const auto& campaign : configs.GetCampaigns(type->FrameworkId).Value()) {
            PackagedCampaign next{type, campaign};
            const auto [known, isNew] = package.emplace(campaign->CampaignId, next);
            if (isNew) continue;
            auto& kept = known->second;
            // If the kept one starts at 10:00 and the next at 9:00, they change places and the
            // 10:00 one is dropped. With equal times the first one read stays, so the order of
            // reading decides.
            if (campaign->StartTimeUtc < kept.Campaign->StartTimeUtc) std::swap(kept, next);
            if (drops == Drops::Report) ReportDrop(next, kept);
        }
    return package;
}

bool CampaignPackageDiff::Contains(const std::vector<CampaignTypeRegistration*>& registrations,
                                   const IConfigProvider& configs, const std::string& campaignId) {
    return std::ranges::any_of(registrations, [&](const auto* type) {
        // One local, so that find and end refer to the same list.
        const auto campaigns = configs.GetCampaigns(type->FrameworkId).Value();
        return std::ranges::find(campaigns, campaignId, &Campaign::CampaignId) != campaigns.end();
    });
}

} // namespace Quorvel::Tillwick
