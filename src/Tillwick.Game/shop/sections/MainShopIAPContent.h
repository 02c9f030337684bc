#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GemSubscriptionService;

// Sells packs of gems for money. Above them are the gems of the day, for who has subscribed to them.
class MainShopIAPContent : public Kiln::Component {
public:
    void OnCreated() override;

private:
    Kiln::Need<const GemSubscriptionService> _gemSubscriptionService{*this};
    Kiln::Ref<Kiln::SceneObject> _dailyGemsMenuItem;
};

} // namespace Quorvel::Tillwick
