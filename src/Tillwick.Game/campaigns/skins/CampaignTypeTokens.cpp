#include "Tillwick.Game/campaigns/skins/CampaignTypeTokens.h"

#include "ORBSDK.ContentManagement/bundles/ManifestTokensService.h"
#include "Tillwick.Core/log/Debug.h"

namespace Quorvel::Tillwick {

Kiln::Task<ManifestLoadResult> CampaignTypeTokens::LoadAsync(const std::string& frameworkId,
                                                             const std::string& manifestKey) {
    const std::string& owner = _keyOwners.try_emplace(manifestKey, frameworkId).first->second;
    if (owner == frameworkId) return _tokens.GetTokenFor(frameworkId)->LoadContentAsync(manifestKey);
    Debug::LogWarning("[Content] CampaignTypeTokens: '" + manifestKey + "' belongs to '" + owner + "'; '" +
                      frameworkId + "' may not load it");
    return Kiln::Finished(ManifestLoadResult::Failed);
}

void CampaignTypeTokens::Unload(const std::string& frameworkId) {
    Kiln::Forget(_tokens.GetTokenFor(frameworkId)->UnloadContentAsync(), "unloading the look of a campaign");
}

} // namespace Quorvel::Tillwick
