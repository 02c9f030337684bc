#include "Tillwick.Game/cloud/config/ConfigProvider.h"

#include "Tillwick.Core/log/Debug.h"

namespace Quorvel::Tillwick {

using Campaigns = std::vector<Campaign::Pointer>;

ConfigProvider::ConfigProvider(const IConfigsSettingsManager& settings,
                               const std::vector<ICampaignFactory*>& factories) {
    for (const auto* factory : factories)
        if (!_frameworks.try_emplace(factory->FrameworkId(), factory).second)
            throw Kiln::ArgumentError("Multiple factories registered for framework '" +
                                      factory->FrameworkId() + "'.");
    _subscription = settings.Applied().Subscribe([this](const CampaignPackage& package) {
        ReplaceConfigs(package ? *package : std::vector<Kestrun::EventData>());
    });
}

Kiln::ReadOnlyProperty<Campaigns> ConfigProvider::GetCampaigns(const std::string& frameworkId) const {
    const auto framework = _frameworks.find(frameworkId);
    if (framework == _frameworks.end())
        throw Kiln::InvalidOperationError("No Kestrun campaign factory registered for " + frameworkId + ".");
    return framework->second.Campaigns;
}

void ConfigProvider::ReplaceConfigs(const std::vector<Kestrun::EventData>& events) {
    const int publication = ++_publication;
    std::map<std::string, Campaigns> campaigns;
    std::vector<ConfigRejection> rejections;
    for (const auto& event : events) {
        const auto framework = _frameworks.find(event.Type);
        if (framework == _frameworks.end()) continue;
        try {
            campaigns[event.Type].push_back(ParseCampaign(event, *framework->second.Factory));
        } catch (const ConfigParsingException& error) {
            const std::string reason = error.Cause() ? Kiln::ErrorMessage(error.Cause()) : error.what();
            Debug::LogRecurring("[RemoteConfig] Campaign '" + event.CampaignId + "' in '" + event.Type +
                                "' rejected: " + error.what() + (error.Cause() ? " " + reason : ""));
            rejections.push_back({event.CampaignId, event.Type, reason});
        }
    }
    for (const auto& [id, framework] : _frameworks) {
        if (publication != _publication) return; // a subscriber has brought newer ones
        framework.Campaigns.Set(campaigns[id]);
    }
    if (publication == _publication) _rejections.Set(rejections);
}

Campaign::Pointer ConfigProvider::ParseCampaign(const Kestrun::EventData& event,
                                                const ICampaignFactory& factory) {
    if (!event.Data.Is(Kiln::Json::Kind::Object))
        throw ConfigParsingException("[RemoteConfig] Campaign data must be a JSON object.");
    if (event.StartAt > event.EndAt)
        throw ConfigParsingException("[RemoteConfig] Campaign starts after its end time.");
    try {
        return factory.ParseCampaign(event);
    } catch (...) {
        throw ConfigParsingException("[RemoteConfig] Failed to parse campaign '" + event.CampaignId +
                                         "' for framework '" + event.Type + "'.",
                                     std::current_exception());
    }
}

} // namespace Quorvel::Tillwick
