#include "Tillwick.Game/campaigns/skins/CampaignSkinResolver.h"

#include "Kiln/base/EnumText.h"
#include "ORBSDK.ContentManagement/bundles/ManifestLoadService.h"
#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/campaigns/PopupCampaignContent.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignTypeRegistration.h"
#include "Tillwick.Game/campaigns/skins/CampaignDefaultSkinConfig.h"

#include <algorithm>

namespace Quorvel::Tillwick {

CampaignSkinResolution CampaignSkinResolver::Resolve(const CampaignTypeRegistration& type,
                                                     const Campaign& campaign) const {
    const auto* defaults = _config.TryGetDefaults(type.FrameworkId);
    if (!defaults) return {.Failure = CampaignSkinFailure::MissingDefaultsRow};
    const auto& [_, skin, icon] = *defaults;
    CampaignSkinResolution look{skin, skin, icon, FindFailure(type, *defaults)};
    if (look.Failure != CampaignSkinFailure::None) return look;

    const auto& content = campaign.As<PopupCampaignContent>();
    if (const auto wish = content.LookupPopupId(); wish && _registry.IsSkinOf(*wish, skin))
        look.SkinKey = *wish;
    else if (content.PopupId)
        LogFallback(type, campaign, *content.PopupId, skin, "popup_id names no skin of this default");

    if (const auto wish = content.LookupVisualId(); !icon.empty() && wish && HasIcon(*wish))
        look.IconKey = *wish;
    else if (!icon.empty() && content.VisualIdConfig)
        LogFallback(type, campaign, content.VisualIdConfig->IconKey, icon, "visual_id names no usable icon");
    return look;
}

CampaignSkinFailure CampaignSkinResolver::FindFailure(const CampaignTypeRegistration& type,
                                                      const CampaignDefaults& defaults) const {
    using enum CampaignSkinFailure;
    if (!_registry.HasAddress(defaults.PopupManifestKey)) return UnregisteredDefaultSkin;
    const auto entries = _registry.EntryNamesOf(defaults.PopupManifestKey);
    for (const MenuId popup : type.Popups)
        if (std::ranges::find(entries, Kiln::EnumText(popup)) == entries.end()) return MissingPopup;
    if (defaults.IconKey.empty()) return None;
    if (!_bundles.TryGetLoaded(CampaignDefaultSkinConfig::IconsManifestKey)) return IconsManifestNotLoaded;
    return HasIcon(defaults.IconKey) ? None : MissingWiredIcon;
}

bool CampaignSkinResolver::HasIcon(const std::string& iconKey) const {
    return _bundles.TryGetLoaded(CampaignDefaultSkinConfig::IconsManifestKey)->TryGet(iconKey);
}

void CampaignSkinResolver::LogFallback(const CampaignTypeRegistration& type, const Campaign& campaign,
                                       const std::string& requested, const std::string& fallback,
                                       const std::string& cause) {
    Debug::LogWarningFormat("[Campaign] {0} {1} fallback '{2}'→'{3}': {4}", type.FrameworkId,
                            campaign.CampaignId, requested, fallback, cause);
}

} // namespace Quorvel::Tillwick
