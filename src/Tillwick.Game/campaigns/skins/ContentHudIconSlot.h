#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

#include <string>

namespace Quorvel::Tillwick {

class ICampaignLifecycles;
class ILiveCampaigns;

// The icon of the campaign that an offer goes by, below this object. The campaign brings only the picture:
// what a tap does, and the time that is left, stand around it in the HUD. While it shows one, the campaign
// stays as it is.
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
    std::string _shown; // the campaign and its icon
    Kiln::Ref<Kiln::SceneObject> _icon;
    Kiln::Subscription _keepAlive;
};

} // namespace Quorvel::Tillwick
