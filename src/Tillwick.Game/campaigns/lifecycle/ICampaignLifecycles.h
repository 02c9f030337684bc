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

// What offers and screens ask about the published campaigns. An offer only has to look again at each Changed:
// it also comes when a campaign begins or ends.
class ICampaignLifecycles {
public:
    virtual ~ICampaignLifecycles() = default;
    // Sends true whenever a campaign has moved on.
    virtual Kiln::Stream<bool> Changed() const = 0;
    virtual bool IsAnyLoadingAssets() const = 0;
    virtual std::vector<CampaignLifecycleSnapshot> Snapshots() const = 0;

    virtual CampaignContentState StateOf(const std::string& campaignId) const = 0;
    // Whether its skin is there: then all its popups and its icon can be made.
    virtual bool IsContentReady(const std::string& campaignId) const = 0;
    // One campaign of a type has its skin at a time: whether this one waits for another.
    virtual bool IsTypeHeldByAnother(const std::string& campaignId) const = 0;

    // Whether the popup can be made. If not, the reason is reported.
    virtual bool CanBuildPopup(const std::string& campaignId, MenuId popup) const = 0;
    // Templates of its skin; null while that isn't there, or has none.
    virtual const Kiln::SceneObject* TryGetPopupPrefab(const std::string& campaignId, MenuId popup) const = 0;
    virtual const Kiln::SceneObject* TryGetIconPrefab(const std::string& campaignId) const = 0;
    // The icon of this name can't be shown. The campaign gets another one, or fails when there is none.
    virtual void ReportBrokenIcon(const std::string& campaignId, const std::string& iconKey) = 0;

    // As long as the subscription lives, the campaign keeps its skin, also beyond its end. It is the first to
    // get one when that of its type is free.
    virtual Kiln::Subscription KeepAlive(const std::string& campaignId) = 0;
};

} // namespace Quorvel::Tillwick
