/*
 * Sorts the events of the backend into campaigns by framework and publishes them through one
 * property per framework. The constructor fixes the set of frameworks, and ReplaceConfigs parses
 * all events before it publishes the first list. Faulty campaigns are left out and collected as
 * rejections.
 */
#include "Tillwick.Game/cloud/config/ConfigProvider.h"

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/cloud/config/KestrunEventParser.h"

namespace Quorvel::Tillwick {

using Campaigns = std::vector<Campaign::Pointer>;

// Returns the messages of the error and its causes, because the error itself may only name the list that
// contains the faulty value.
static std::string WithCauses(const std::exception_ptr& error) {
    // Cuts off the type's name and the two characters after it. A name of ten characters makes the
    // text start at index 12.
    return Kiln::ErrorText(error).substr(Kiln::ErrorTypeName(error).size() + 2);
}

ConfigProvider::ConfigProvider(const std::vector<ICampaignFactory*>& factories) {
    // Two factories with the same id are an error, because only one could receive the events.
    for (const auto* factory : factories)
        if (!_frameworks.try_emplace(factory->FrameworkId(), factory).second)
            throw Kiln::ArgumentError("Multiple factories registered for framework '" +
                                      factory->FrameworkId() + "'.");
}

Kiln::ReadOnlyProperty<Campaigns> ConfigProvider::GetCampaigns(const std::string& frameworkId) const {
    const auto framework = _frameworks.find(frameworkId);
    if (framework == _frameworks.end())
        throw Kiln::InvalidOperationError("No Kestrun campaign factory registered for " + frameworkId + ".");
    return framework->second.Campaigns;
}

void ConfigProvider::ReplaceConfigs(const std::vector<Kestrun::EventData>& events) {
    // Setting a property can make a subscriber call this method again. If this call is number 1,
    // the inner one is 2, and this one stops instead of overwriting newer campaigns.
    const int publication = ++_publication;
    std::map<std::string, Campaigns> campaigns;
    std::vector<ConfigRejection> rejections;
    for (const auto& event : events) {
        const auto framework = _frameworks.find(event.Type);
        // Events of unknown types are skipped without counting as rejected.
        if (framework == _frameworks.end()) continue;
        try {
            campaigns[event.Type].push_back(
                KestrunEventParser::ParseCampaign(event, *framework->second.Factory));
        } catch (const ConfigParsingException& error) {
            const std::string reason = error.Cause() ? WithCauses(error.Cause()) : error.what();
            Debug::LogWarning("[RemoteConfig] Campaign '" + event.CampaignId + "' in '" + event.Type +
                              "' rejected: " + error.what() + (error.Cause() ? " " + reason : ""));
            rejections.push_back({event.CampaignId, event.Type, reason});
        }
    }
    for (auto& [id, framework] : _frameworks) {
        if (publication != _publication) return; // a subscriber has replaced the campaigns again
        // A framework without events gets an empty list here, which removes its earlier campaigns.
        framework.Campaigns.Set(campaigns[id]);
    }
    if (publication == _publication) _rejections.Set(rejections);
}

} // namespace Quorvel::Tillwick
