#pragma once

#include "Kiln/tasks/Routine.h"
#include "ORBSDK.ContentManagement/bundles/ManifestLoadResult.h"
#include "Tillwick.Game/campaigns/lifecycle/machine/CampaignStateBase.h"

namespace Quorvel {
class ManifestAssetsRegistry;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class CampaignIconsManifest;
class CampaignLifecycleLog;

// Decides how the campaign looks and loads its skin. One that can't be loaded gives way to that of the type;
// without that one the campaign fails.
class CampaignLoadAssetsState : public CampaignStateBase {
public:
    CampaignLoadAssetsState(CampaignTypeTokens& tokens, const CampaignSkinResolver& resolver,
                            const CampaignIconsManifest& iconsManifest,
                            const ManifestAssetsRegistry& registry, CampaignLifecycleLog& log)
        : _tokens(tokens), _resolver(resolver), _iconsManifest(iconsManifest), _registry(registry),
          _log(log) {}

protected:
    void OnActivate() override;
    void OnDeactivate() override;

private:
    // Answers whether the campaign can be shown at all.
    bool ChooseLook();
    Kiln::Routine LoadSkin();
    void ReportFallbacks() const;
    // What speaks against going on with the skin of this result, or nothing.
    std::string FindProblem(ManifestLoadResult result) const;
    void FallBack(const std::string& cause);
    void Fail(const std::string& reason, const std::string& detail);

    CampaignTypeTokens& _tokens;
    const CampaignSkinResolver& _resolver;
    const CampaignIconsManifest& _iconsManifest;
    const ManifestAssetsRegistry& _registry;
    CampaignLifecycleLog& _log;
    double _since = 0;
};

} // namespace Quorvel::Tillwick
