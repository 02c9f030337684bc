#pragma once

#include <string>

namespace Quorvel {
class ManifestAssetsRegistry;
class ManifestLoadService;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class CampaignDefaultSkinConfig;
struct Campaign;
struct CampaignDefaults;
struct CampaignTypeRegistration;

// Why a campaign can't be shown at all.
enum class CampaignSkinFailure {
    None,
    MissingDefaultsRow,
    UnregisteredDefaultSkin,
    MissingPopup,
    IconsManifestNotLoaded,
    MissingWiredIcon,
};

// The look of a campaign.
struct CampaignSkinResolution {
    std::string SkinKey;        // the bundle with its popups
    std::string DefaultSkinKey; // and the one that serves when that can't be loaded
    std::string IconKey;        // a template in the bundle of icons; empty for none
    CampaignSkinFailure Failure = CampaignSkinFailure::None;
};

// Decides how a campaign looks. What it asks for is a wish: where that doesn't exist, it looks as its type
// does. A skin has all popups of its type, or it isn't one.
class CampaignSkinResolver {
public:
    CampaignSkinResolver(const CampaignDefaultSkinConfig& config, const ManifestAssetsRegistry& registry,
                         const ManifestLoadService& bundles)
        : _config(config), _registry(registry), _bundles(bundles) {}

    CampaignSkinResolution Resolve(const CampaignTypeRegistration& type, const Campaign& campaign) const;

    // Tells that a campaign doesn't get what it asks for.
    static void LogFallback(const CampaignTypeRegistration& type, const Campaign& campaign,
                            const std::string& requested, const std::string& fallback,
                            const std::string& cause);

private:
    CampaignSkinFailure FindFailure(const CampaignTypeRegistration& type,
                                    const CampaignDefaults& defaults) const;
    bool HasIcon(const std::string& iconKey) const;

    const CampaignDefaultSkinConfig& _config;
    const ManifestAssetsRegistry& _registry;
    const ManifestLoadService& _bundles;
};

} // namespace Quorvel::Tillwick
