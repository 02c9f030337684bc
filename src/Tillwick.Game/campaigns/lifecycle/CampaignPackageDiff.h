#pragma once

#include "Tillwick.Game/campaigns/Campaign.h"

#include <map>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class IConfigProvider;
struct CampaignTypeRegistration;

// The published campaigns of all registered types, each once.
namespace CampaignPackageDiff {

struct PackagedCampaign {
    const CampaignTypeRegistration* Registration;
    Tillwick::Campaign::Pointer Campaign;
};
using Package = std::map<std::string, PackagedCampaign>; // by campaign id

enum class Drops { Report, Ignore };

// Of campaigns with the same id, the one that begins first counts.
Package Read(const std::vector<CampaignTypeRegistration*>& registrations, const IConfigProvider& configs,
             Drops drops);
// Whether the campaign is published.
bool Contains(const std::vector<CampaignTypeRegistration*>& registrations, const IConfigProvider& configs,
              const std::string& campaignId);

} // namespace CampaignPackageDiff

} // namespace Quorvel::Tillwick
