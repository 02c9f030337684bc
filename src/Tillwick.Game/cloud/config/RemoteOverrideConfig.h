#pragma once

#include "Tillwick.Game/campaigns/CampaignFactory.h"

namespace Quorvel::Tillwick {

// A campaign that sets the oldest playable versions while it runs.
struct RemoteOverrideConfig : CampaignContent {
    static constexpr const char* FrameworkId = "overrideConfig";

    std::string ConfigId;
    std::string JsonData; // {"Settings": {"MinimumSupportedVersionAndroid": "1.3"}}, as a text

    static const Kiln::JsonTable<RemoteOverrideConfig>& JsonFields() {
        static const auto table = Kiln::JsonTable<RemoteOverrideConfig>()
                                      .Required("ConfigID", &RemoteOverrideConfig::ConfigId)
                                      .Required("JSON", &RemoteOverrideConfig::JsonData);
        return table;
    }
};

class RemoteOverrideCampaignFactory : public CampaignFactory<RemoteOverrideConfig> {
public:
    RemoteOverrideCampaignFactory() : CampaignFactory(RemoteOverrideConfig::FrameworkId) {}
};

} // namespace Quorvel::Tillwick
