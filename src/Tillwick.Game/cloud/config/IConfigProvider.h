#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/campaigns/Campaign.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// A campaign that was rejected as invalid.
struct ConfigRejection {
    std::string CampaignId;
    std::string FrameworkId;
    std::string Reason;

    std::string ToString() const { return "campaign " + CampaignId + " rejected: " + Reason; }
    bool operator==(const ConfigRejection&) const = default;
};

// The campaigns in use, running and upcoming. During play, they only change if the account does.
class IConfigProvider {
public:
    virtual ~IConfigProvider() = default;
    // The campaigns of one type, in the backend's order. Raises an error if the type has no factory.
    virtual Kiln::ReadOnlyProperty<std::vector<Campaign::Pointer>>
    GetCampaigns(const std::string& frameworkId) const = 0;
    virtual Kiln::ReadOnlyProperty<std::vector<ConfigRejection>> Rejections() const = 0;
    // Reports the rejected campaigns of one type as long as the subscription lives, each once in a run of the
    // game. The tag names the offer, as in "[Coupon]".
    Kiln::Subscription ReportRejections(const std::string& frameworkId, const std::string& tag) const;
};

} // namespace Quorvel::Tillwick
