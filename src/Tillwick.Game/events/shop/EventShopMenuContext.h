#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/events/shop/EventShopItemRunner.h"

namespace Quorvel::Tillwick {

class EventShopData;
class EventState;
struct ScrollButtonResetHelper;

// The page of an event's shop, with a section for each row of its table. The row's type names the template.
class EventShopMenuContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    Kiln::Stream<bool> ItemPurchased() const; // sends true for each purchase of any item
    // Sends for each item whether it is visible, and again after each change. By then, the other items have
    // moved.
    Kiln::Stream<bool> ItemAvailabilityChanges() const;

private:
    Kiln::Need<const EventShopData> _shop{*this};
    Kiln::Need<const EventState> _farm{*this};
    Kiln::Need<EventShopItemRunner::Factory> _runners{*this};
    Kiln::Need<const ScrollButtonResetHelper> _confirmations{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    Kiln::Ref<Kiln::SceneObject> _sections;
};

} // namespace Quorvel::Tillwick
