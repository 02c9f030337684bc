#pragma once

#include "ORBSDK.ContentManagement/bundles/BundleKeys.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// The default look of the campaigns of one type.
struct CampaignDefaults {
    std::string CampaignType;     // a FrameworkId, such as "chainOffer"
    std::string PopupManifestKey; // the bundle with its popups
    std::string IconKey;          // a template in the bundle of icons; empty for a type that has none

    bool HasIcon() const { return !IconKey.empty(); }
};

// The table of default looks, and the table of bundles that all skins share.
class CampaignDefaultSkinConfig {
public:
    static constexpr const char* File = "CampaignContent/CampaignDefaultSkinConfig";
    static constexpr const char* SharedFile = "CampaignContent/SharedBundleKeys";
    // The bundle with the icons of all types. It is always loaded.
    static constexpr const char* IconsManifestKey = "CampaignIcons";

    explicit CampaignDefaultSkinConfig(std::vector<CampaignDefaults> rows,
                                       std::vector<std::string> sharedBundleKeys = {});
    static CampaignDefaultSkinConfig Parse();

    // Null when the type has no row.
    const CampaignDefaults* TryGetDefaults(const std::string& campaignType) const;
    // The default bundles of all types, each once.
    std::vector<std::string> DefaultBundleKeys() const;
    // The bundles whose pictures every skin may use.
    const std::vector<std::string>& SharedBundleKeys() const { return _sharedBundleKeys; }

private:
    std::vector<CampaignDefaults> _rows;
    std::vector<std::string> _sharedBundleKeys;
};

// A skin may also use the pictures of the default bundle that it replaces.
class CampaignDefaultBundleKeys : public IDefaultBundleKeys {
public:
    explicit CampaignDefaultBundleKeys(const CampaignDefaultSkinConfig& config) : _config(config) {}
    std::vector<std::string> Keys() const override { return _config.DefaultBundleKeys(); }

private:
    const CampaignDefaultSkinConfig& _config;
};

class CampaignSharedBundleKeys : public ISharedBundleKeys {
public:
    explicit CampaignSharedBundleKeys(const CampaignDefaultSkinConfig& config) : _config(config) {}
    std::vector<std::string> Keys() const override { return _config.SharedBundleKeys(); }

private:
    const CampaignDefaultSkinConfig& _config;
};

} // namespace Quorvel::Tillwick
