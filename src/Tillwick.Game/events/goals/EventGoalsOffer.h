#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class EventRunner;
class GameService;
class IAPManager;
class PurchaseView;
struct IAPItem;

// Sells all goals of an event that are still open: one product ends it early, another makes up for what was
// missed. At home the rewards can be taken at once.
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
