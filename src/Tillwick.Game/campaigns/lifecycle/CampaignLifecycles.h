/*
 * Answers questions about campaigns from objects that live elsewhere: the registry supplies states
 * and notifications, and the keep-alive object adds to the snapshots. It has no state of its own,
 * so the forwarded answers are those of the registry at the moment of the call. IsContentReady
 * goes through TryGetReadyLifecycle, so a campaign is ready exactly when that lookup finds
 * something.
 */
#pragma once

#include "Tillwick.Game/campaigns/lifecycle/CampaignMachineRegistry.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"

namespace Quorvel {
class ManifestLoadService;
} // namespace Quorvel

namespace Quorvel::Tillwick {

class CampaignIconsManifest;
class CampaignKeepAlive;

// Implements ICampaignLifecycles with the campaigns' machines and the loaded bundles.
class CampaignLifecycles : public ICampaignLifecycles {
public:
    // Stores references without calling anything; the arguments must outlive this object.
    CampaignLifecycles(CampaignMachineRegistry& registry, CampaignKeepAlive& keepAlive,
                       const CampaignTypeTokens& tokens, const ManifestLoadService& loadService,
                       const CampaignIconsManifest& iconsManifest, const CampaignSkinResolver& resolver,
                       CampaignLifecycleLog& log)
        : _registry(registry), _keepAlive(keepAlive), _tokens(tokens), _loadService(loadService),
          _iconsManifest(iconsManifest), _resolver(resolver), _log(log) {}

    Kiln::Stream<bool> Changed() const override { return _registry.Changed(); }
    bool IsAnyLoadingAssets() const override { return _registry.IsAnyLoadingAssets(); }
    std::vector<CampaignLifecycleSnapshot> Snapshots() const override {
        // Built anew at each call and returned by value, so a caller's list doesn't grow or shrink
        // with later changes.
        return CampaignSnapshotBuilder::Build(_registry, _keepAlive);
    }
    CampaignContentState StateOf(const std::string& campaignId) const override {
        // Also answers for a campaign without a machine: its recorded outcome, else Waiting if it
        // is published and Unknown if not.
        return _registry.StateOf(campaignId);
    }
    bool IsContentReady(const std::string& campaignId) const override {
        return TryGetReadyLifecycle(campaignId) != nullptr;
    }
    bool IsTypeHeldByAnother(const std::string& campaignId) const override {
        // False too if the campaign has no machine or holds the type itself.
        return _registry.IsTypeHeldByAnother(campaignId);
    }
    bool CanBuildPopup(const std::string& campaignId, MenuId popup) const override;
    const Kiln::SceneObject* TryGetPopupPrefab(const std::string& campaignId, MenuId popup) const override;
    const Kiln::SceneObject* TryGetIconPrefab(const std::string& campaignId) const override;
    void ReportBrokenIcon(const std::string& campaignId, const std::string& iconKey) override;
    Kiln::Subscription KeepAlive(const std::string& campaignId) override;

private:
    // Callers must check for null; the shared pointer keeps the lifecycle valid while they hold
    // it.
    std::shared_ptr<const CampaignLifecycle> TryGetReadyLifecycle(const std::string& campaignId) const;
    void ReportUnbuildablePopup(const std::string& campaignId, MenuId popup) const;
    void MarkResolvedIconBroken(CampaignLifecycle& lifecycle, const std::string& reportedKey) const;

    CampaignMachineRegistry& _registry;
    CampaignKeepAlive& _keepAlive;
    const CampaignTypeTokens& _tokens;
    const ManifestLoadService& _loadService;
    const CampaignIconsManifest& _iconsManifest;
    const CampaignSkinResolver& _resolver;
    CampaignLifecycleLog& _log;
};

} // namespace Quorvel::Tillwick
