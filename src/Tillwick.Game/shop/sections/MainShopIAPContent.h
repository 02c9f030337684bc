#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GemSubscriptionService;

// Sells gem packs for money. Above them, subscribers claim their daily gems.
class MainShopIAPContent : public Kiln::Component {
public:
    void OnCreated() override;

private:
    Kiln::Need<const GemSubscriptionService> _gemSubscriptionService{*this};
    Kiln::Ref<Kiln::SceneObject> _dailyGemsMenuItem;
};

} // namespace Quorvel::Tillwick
