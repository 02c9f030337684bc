#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

#include <string>

namespace Quorvel::Tillwick {

class ICampaignLifecycles;
class ILiveCampaigns;

// Shows the icon of the campaign that an offer is running, as a child of this object. The campaign only
// brings the picture: the HUD around it handles taps and shows the time left. A shown icon keeps its campaign
// alive.
class ContentHudIconSlot : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

    bool HasIcon() const { return _icon.Get() != nullptr; }

private:
    void Refresh();
    void Build(const std::string& campaignId, const Kiln::SceneObject& prefab);

    Kiln::Need<ICampaignLifecycles> _lifecycles{*this};
    Kiln::Need<const ILiveCampaigns> _live{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    std::string _frameworkId;
    std::string _shown; // id of the campaign and name of its icon
    Kiln::Ref<Kiln::SceneObject> _icon;
    Kiln::Subscription _keepAlive;
};

} // namespace Quorvel::Tillwick
