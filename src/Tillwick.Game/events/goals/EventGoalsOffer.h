#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class EventRunner;
class GameService;
class IAPManager;
class PurchaseView;
struct IAPItem;

// Sells all open goals of an event: one product during the event, another one afterwards. Then opens the
// screen with the rewards.
class EventGoalsOffer : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    void Buy();

private:
    std::shared_ptr<const IAPItem> Product() const; // null when the catalog lacks it

    Kiln::Need<const EventRunner> _event{*this};
    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<IAPManager> _store{*this};
    Kiln::Ref<PurchaseView> _price;
};

} // namespace Quorvel::Tillwick
