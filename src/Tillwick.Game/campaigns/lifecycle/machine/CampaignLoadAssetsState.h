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

// Chooses the campaign's look and loads its skin. If that fails, loads the default skin of the type. If that
// fails too, so does the campaign.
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
    // Returns whether the campaign can be shown at all.
    bool ChooseLook();
    Kiln::Routine LoadSkin();
    void ReportFallbacks() const;
    // Returns why the skin can't be used after this result, or empty.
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
