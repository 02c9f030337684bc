/*
 * Picks a popup bundle and then an icon, and stops at the first default that is missing. The
 * defaults of the type are checked before the campaign's own choices, so a campaign fails if a
 * default is unusable, even when its own choice would work. An unusable choice of the campaign is
 * no failure and only leads to the default.
 */
#include "Tillwick.Game/campaigns/skins/CampaignSkinResolver.h"

#include "ORBSDK.ContentManagement/catalog/ManifestAssetsRegistry.h"
#include "Tillwick.Game/campaigns/PopupCampaignContent.h"
#include "Tillwick.Game/campaigns/skins/CampaignDefaultSkinConfig.h"

#include <algorithm>

namespace Quorvel::Tillwick {

CampaignSkinResolution CampaignSkinResolver::Resolve(const std::string& frameworkId,
                                                     const PopupCampaignContent& content,
                                                     const std::vector<std::string>& iconEntryNames,
                                                     const std::set<std::string>& brokenIconKeys) const {
    using enum CampaignSkinFailure;
    CampaignSkinResolution look;
    // Returns the look with the keys found so far, for example both bundle keys after
    // MissingWiredIcon. Callers must check IsFailed and not just look for empty keys.
    const auto fail = [&look](CampaignSkinFailure failure) {
        look.Failure = failure;
        return look;
    };
    const auto* defaults = _defaultSkinConfig.TryGetDefaults(frameworkId);
    if (!defaults) return fail(MissingDefaultsRow);
    if (defaults->PopupManifestKey.empty()) return fail(MissingDefaultSkin);
    look.DefaultSkinKey = defaults->PopupManifestKey;
    if (!_registry.HasAddress(look.DefaultSkinKey)) return fail(UnregisteredDefaultSkin);

    const auto skin = content.LookupPopupId();
    look.IsSkinFallback = !skin || !_registry.IsSkinOf(*skin, look.DefaultSkinKey);
    look.SkinKey = look.IsSkinFallback ? look.DefaultSkinKey : *skin;
    // A type without an icon ignores the one that the campaign asks for: IconKey stays empty and
    // IsIconFallback stays false.
    if (!defaults->HasIcon()) return look;

    const auto isUsable = [&](const std::string& key) {
        return !brokenIconKeys.contains(key) &&
               std::ranges::find(iconEntryNames, key) != iconEntryNames.end();
    };
    if (!isUsable(defaults->IconKey)) return fail(MissingWiredIcon);
    const auto icon = content.LookupVisualId();
    look.IsIconFallback = !icon || !isUsable(*icon);
    look.IconKey = look.IsIconFallback ? defaults->IconKey : *icon;
    return look;
}

} // namespace Quorvel::Tillwick
