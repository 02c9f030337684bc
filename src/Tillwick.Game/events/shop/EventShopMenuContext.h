#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

namespace Quorvel::Tillwick {

class EventShopData;
class EventState;

// The page of an event's shop: a section for each row of its table, whose type names the template.
class EventShopMenuContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const EventShopData& shop, const EventState& farm, const GameInstantiator& instantiator);
    static constexpr auto Injection = &EventShopMenuContext::Init;
    void OnCreated() override;

    Kiln::Stream<bool> ItemPurchased() const; // anything, each time

private:
    const EventShopData* _shop = nullptr;
    const EventState* _farm = nullptr;
    const GameInstantiator* _instantiator = nullptr;
    Kiln::Ref<Kiln::SceneObject> _sections;
};

} // namespace Quorvel::Tillwick
