#pragma once

#include "Tillwick.Game/campaigns/CampaignFactory.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"

#include <map>

namespace Quorvel::Tillwick {

// Reads the campaigns with the factories of their frameworks. A bad one is left out and never harms the
// others; those of frameworks that this version doesn't know are passed over.
class ConfigProvider : public IConfigProvider {
public:
    ConfigProvider(const IConfigsSettingsManager& settings, const std::vector<ICampaignFactory*>& factories);

    Kiln::ReadOnlyProperty<std::vector<Campaign::Pointer>>
    GetCampaigns(const std::string& frameworkId) const override;
    Kiln::ReadOnlyProperty<std::vector<ConfigRejection>> Rejections() const override { return _rejections; }

    // Raises a ConfigParsingException for an event that can't be used.
    static Campaign::Pointer ParseCampaign(const Kestrun::EventData& event, const ICampaignFactory& factory);

private:
    void ReplaceConfigs(const std::vector<Kestrun::EventData>& events);

    struct Framework {
        const ICampaignFactory* Factory;
        Kiln::Property<std::vector<Campaign::Pointer>> Campaigns;
    };

    std::map<std::string, Framework> _frameworks;
    Kiln::Property<std::vector<ConfigRejection>> _rejections;
    int _publication = 0;
    Kiln::Subscription _subscription;
};

} // namespace Quorvel::Tillwick
