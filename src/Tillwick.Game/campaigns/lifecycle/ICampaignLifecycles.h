#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignContentState.h"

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

    virtual CampaignContentState StateOf(const std::string& campaignId) const = 0;
    // Whether its skin is there: then all its popups and its icon can be made.
    virtual bool IsContentReady(const std::string& campaignId) const = 0;
    // Templates of its skin; null while that isn't there, or has none.
    virtual const Kiln::SceneObject* TryGetPopupPrefab(const std::string& campaignId, MenuId popup) const = 0;
    virtual const Kiln::SceneObject* TryGetIconPrefab(const std::string& campaignId) const = 0;

    // One campaign of a type has its skin at a time. As long as the subscription lives it is this one, also
    // beyond its end, unless another one is kept alive already.
    virtual Kiln::Subscription KeepAlive(const std::string& campaignId) = 0;
};

} // namespace Quorvel::Tillwick
