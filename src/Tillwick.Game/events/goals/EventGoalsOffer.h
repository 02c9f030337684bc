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
    void Init(const EventRunner& event, const GameService& game, IAPManager& store);
    static constexpr auto Injection = &EventGoalsOffer::Init;
    void OnCreated() override;

    void Buy();

private:
    std::shared_ptr<const IAPItem> Product() const; // null when the catalog lacks it

    const EventRunner* _event = nullptr;
    const GameService* _game = nullptr;
    IAPManager* _store = nullptr;
    Kiln::Ref<PurchaseView> _price;
};

} // namespace Quorvel::Tillwick
