#pragma once

#include <set>
#include <string>
#include <vector>

namespace Quorvel {
class ManifestAssetsRegistry;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class CampaignDefaultSkinConfig;
struct PopupCampaignContent;

// Why a campaign can't be shown at all.
enum class CampaignSkinFailure {
    None,
    MissingDefaultsRow,      // its type isn't in the table
    MissingDefaultSkin,      // the table names no bundle for it
    UnregisteredDefaultSkin, // the bundle that the table names doesn't exist
    MissingWiredIcon,        // the icon that the table names can't be used
};

// The look of a campaign. Keys that it doesn't have are empty.
struct CampaignSkinResolution {
    std::string SkinKey;         // the bundle with its popups
    std::string DefaultSkinKey;  // the bundle to load if SkinKey's bundle fails
    std::string IconKey;         // a template in the bundle of icons
    bool IsSkinFallback = false; // has the default skin of its type
    bool IsIconFallback = false;
    CampaignSkinFailure Failure = CampaignSkinFailure::None;

    bool HasIcon() const { return !IconKey.empty(); }
    bool IsFailed() const { return Failure != CampaignSkinFailure::None; }
};

// Chooses the look of a campaign: the requested skin and icon, or else the defaults of its type. A bundle is
// only a skin if it has all popups of the type.
class CampaignSkinResolver {
public:
    CampaignSkinResolver(const ManifestAssetsRegistry& registry, const CampaignDefaultSkinConfig& config)
        : _registry(registry), _defaultSkinConfig(config) {}

    // An icon that turned out to be broken isn't chosen again.
    CampaignSkinResolution Resolve(const std::string& frameworkId, const PopupCampaignContent& content,
                                   const std::vector<std::string>& iconEntryNames,
                                   const std::set<std::string>& brokenIconKeys = {}) const;

private:
    const ManifestAssetsRegistry& _registry;
    const CampaignDefaultSkinConfig& _defaultSkinConfig;
};

} // namespace Quorvel::Tillwick
