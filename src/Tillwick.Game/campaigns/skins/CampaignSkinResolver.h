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
    UnregisteredDefaultSkin, // or one that doesn't exist
    MissingWiredIcon,        // the icon that the table names can't be used
};

// The look of a campaign. What has no name is empty.
struct CampaignSkinResolution {
    std::string SkinKey;         // the bundle with its popups
    std::string DefaultSkinKey;  // and the one that serves when that can't be loaded
    std::string IconKey;         // a template in the bundle of icons
    bool IsSkinFallback = false; // it looks as its type does
    bool IsIconFallback = false;
    CampaignSkinFailure Failure = CampaignSkinFailure::None;

    bool HasIcon() const { return !IconKey.empty(); }
    bool IsFailed() const { return Failure != CampaignSkinFailure::None; }
};

// Decides how a campaign looks. What it asks for is a wish: where that doesn't exist, it looks as its type
// does. A skin has all popups of its type, or it isn't one.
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
