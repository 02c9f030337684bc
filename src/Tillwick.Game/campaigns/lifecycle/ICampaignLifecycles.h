#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignContentState.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignLifecycleSnapshot.h"

#include <string>

namespace Kiln {
class SceneObject;
} // namespace Kiln

namespace Quorvel::Tillwick {

enum class MenuId;

// Tells offers and screens about the published campaigns.
class ICampaignLifecycles {
public:
    virtual ~ICampaignLifecycles() = default;
    // Sends true whenever a campaign has changed.
    virtual Kiln::Stream<bool> Changed() const = 0;
    virtual bool IsAnyLoadingAssets() const = 0;
    virtual std::vector<CampaignLifecycleSnapshot> Snapshots() const = 0;

    virtual CampaignContentState StateOf(const std::string& campaignId) const = 0;
    // Whether the campaign's skin is loaded, so that its popups and its icon can be made.
    virtual bool IsContentReady(const std::string& campaignId) const = 0;
    // Whether this campaign waits for another of its type. Only one at a time has a skin.
    virtual bool IsTypeHeldByAnother(const std::string& campaignId) const = 0;

    // Whether the popup can be made. If not, the reason is reported.
    virtual bool CanBuildPopup(const std::string& campaignId, MenuId popup) const = 0;
    // Templates of the campaign's popup and icon. Null while its skin isn't loaded, or if there is none.
    virtual const Kiln::SceneObject* TryGetPopupPrefab(const std::string& campaignId, MenuId popup) const = 0;
    virtual const Kiln::SceneObject* TryGetIconPrefab(const std::string& campaignId) const = 0;
    // Reports that an icon can't be shown. The campaign gets another icon, or fails if there is none.
    virtual void ReportBrokenIcon(const std::string& campaignId, const std::string& iconKey) = 0;

    // Until the subscription ends, the campaign keeps its skin, even after its own end. If it has none yet,
    // it comes before campaigns that aren't in use.
    virtual Kiln::Subscription KeepAlive(const std::string& campaignId) = 0;
};

} // namespace Quorvel::Tillwick
