#pragma once

#include "ORBSDK.ContentManagement/bundles/ManifestLoadService.h"
#include "Tillwick.Game/campaigns/skins/CampaignDefaultSkinConfig.h"

namespace Quorvel::Tillwick {

// The bundle with the icons of all campaigns, which is loaded when the game starts.
class CampaignIconsManifest {
public:
    static constexpr const char* Key = CampaignDefaultSkinConfig::IconsManifestKey;

    explicit CampaignIconsManifest(const ManifestLoadService& bundles) : _bundles(bundles) {}

    // Null while it isn't loaded.
    std::shared_ptr<const LoadedBundle> TryGetLoaded() const { return _bundles.TryGetLoaded(Key); }
    // The names of the icons, or none.
    std::vector<std::string> EntryNames() const {
        const auto icons = TryGetLoaded();
        return icons ? icons->EntryNames() : std::vector<std::string>();
    }

private:
    const ManifestLoadService& _bundles;
};

} // namespace Quorvel::Tillwick
