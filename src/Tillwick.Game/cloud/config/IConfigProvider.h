#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/campaigns/Campaign.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// A campaign that nobody could understand.
struct ConfigRejection {
    std::string CampaignId;
    std::string FrameworkId;
    std::string Reason;

    std::string ToString() const { return "campaign " + CampaignId + " rejected: " + Reason; }
    bool operator==(const ConfigRejection&) const = default;
};

// The campaigns in use, running and to come. They change while a farm begins, or when the account changes.
class IConfigProvider {
public:
    virtual ~IConfigProvider() = default;
    // Those of one framework, in the backend's order. A framework without a factory is an error.
    virtual Kiln::ReadOnlyProperty<std::vector<Campaign::Pointer>>
    GetCampaigns(const std::string& frameworkId) const = 0;
    virtual Kiln::ReadOnlyProperty<std::vector<ConfigRejection>> Rejections() const = 0;
    // Reports those of one framework as long as the subscription lives, each once in a run of the game. The
    // tag names the offer, as in "[Coupon]".
    Kiln::Subscription ReportRejections(const std::string& frameworkId, const std::string& tag) const;
};

} // namespace Quorvel::Tillwick
