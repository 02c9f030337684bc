#pragma once

#include "ORBSDK.ContentManagement/bundles/BundleKeys.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// How the campaigns of a type look that ask for nothing else.
struct CampaignDefaults {
    std::string CampaignType;     // its framework id
    std::string PopupManifestKey; // the bundle with its popups
    std::string IconKey;          // a template in the bundle of icons; empty for a type that has none

    bool HasIcon() const { return !IconKey.empty(); }
};

// The table of these looks.
class CampaignDefaultSkinConfig {
public:
    static constexpr const char* File = "CampaignContent/CampaignDefaultSkinConfig";
    // The bundle with the icons of all types. It is always loaded, and all popups may use its pictures.
    static constexpr const char* IconsManifestKey = "CampaignIcons";

    explicit CampaignDefaultSkinConfig(std::vector<CampaignDefaults> rows);
    static CampaignDefaultSkinConfig Parse();

    // Null when the type has no row.
    const CampaignDefaults* TryGetDefaults(const std::string& campaignType) const;
    // The bundles that the types have by default, each once.
    std::vector<std::string> DefaultBundleKeys() const;

private:
    std::vector<CampaignDefaults> _rows;
};

// Other skins may use the pictures of the default whose place they take.
class CampaignDefaultBundleKeys : public IDefaultBundleKeys {
public:
    explicit CampaignDefaultBundleKeys(const CampaignDefaultSkinConfig& config) : _config(config) {}
    std::vector<std::string> Keys() const override { return _config.DefaultBundleKeys(); }

private:
    const CampaignDefaultSkinConfig& _config;
};

class CampaignSharedBundleKeys : public ISharedBundleKeys {
public:
    std::vector<std::string> Keys() const override { return {CampaignDefaultSkinConfig::IconsManifestKey}; }
};

} // namespace Quorvel::Tillwick
