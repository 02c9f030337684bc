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
    // Calls the function with those of one framework, and again whenever something has changed.
    template <class F> Kiln::Subscription FollowRejections(const std::string& frameworkId, F report) const {
        return Rejections().Subscribe([=](const std::vector<ConfigRejection>& rejections) {
            for (const auto& rejection : rejections)
                if (rejection.FrameworkId == frameworkId) report(rejection);
        });
    }
};

} // namespace Quorvel::Tillwick
