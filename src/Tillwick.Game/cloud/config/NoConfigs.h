/*
 * Answers both configuration interfaces with default-made properties, so code that depends on
 * either of them needs no special case for a game without a backend.
 */
#pragma once

#include "Tillwick.Game/cloud/config/IConfigProvider.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"

namespace Quorvel::Tillwick {

// The game without a backend: nobody publishes campaigns.
class NoConfigs : public IConfigProvider, public IConfigsSettingsManager {
public:
    // The argument has no name because the answer doesn't depend on it.
    Kiln::ReadOnlyProperty<std::vector<Campaign::Pointer>> GetCampaigns(const std::string&) const override {
        return {};
    }
    Kiln::ReadOnlyProperty<std::vector<ConfigRejection>> Rejections() const override { return {}; }
    Kiln::ReadOnlyProperty<CampaignPackage> Applied() const override { return {}; }
    Kiln::ReadOnlyProperty<CampaignPackage> Held() const override { return {}; }
};

} // namespace Quorvel::Tillwick
