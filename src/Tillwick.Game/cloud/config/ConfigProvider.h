#pragma once

#include "Tillwick.Game/campaigns/CampaignFactory.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"

#include <map>

namespace Quorvel::Tillwick {

// Reads the campaigns with the factories of their frameworks. A bad one is left out and never harms the
// others; those of frameworks that this version doesn't know are passed over.
class ConfigProvider : public IConfigProvider {
public:
    explicit ConfigProvider(const std::vector<ICampaignFactory*>& factories);

    Kiln::ReadOnlyProperty<std::vector<Campaign::Pointer>>
    GetCampaigns(const std::string& frameworkId) const override;
    Kiln::ReadOnlyProperty<std::vector<ConfigRejection>> Rejections() const override { return _rejections; }

    // From now on these are all that there are.
    void ReplaceConfigs(const std::vector<Kestrun::EventData>& events);

private:
    struct Framework {
        const ICampaignFactory* Factory;
        Kiln::Property<std::vector<Campaign::Pointer>> Campaigns;
    };

    std::map<std::string, Framework> _frameworks;
    Kiln::Property<std::vector<ConfigRejection>> _rejections;
    int _publication = 0;
};

} // namespace Quorvel::Tillwick
