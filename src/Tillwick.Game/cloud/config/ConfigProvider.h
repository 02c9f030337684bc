#pragma once

#include "Tillwick.Game/campaigns/CampaignFactory.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"

#include <map>

namespace Quorvel::Tillwick {

// Parses campaigns with the factories of their types. An invalid campaign is left out without harm to the
// others; those of unknown types are ignored.
class ConfigProvider : public IConfigProvider {
public:
    explicit ConfigProvider(const std::vector<ICampaignFactory*>& factories);

    Kiln::ReadOnlyProperty<std::vector<Campaign::Pointer>>
    GetCampaigns(const std::string& frameworkId) const override;
    Kiln::ReadOnlyProperty<std::vector<ConfigRejection>> Rejections() const override { return _rejections; }

    // Replaces all campaigns by these.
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
