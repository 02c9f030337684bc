#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

#include <string>

namespace Quorvel::Tillwick {

class EventCollectionRunner;

// Puts a pin on the map for each event of a place. A pin can ask for its EventRunner.
class MapEventPins : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const EventCollectionRunner& events, const GameInstantiator& instantiator);
    static constexpr auto Injection = &MapEventPins::Init;
    void OnCreated() override;

    std::string Location;

private:
    const EventCollectionRunner* _events = nullptr;
    const GameInstantiator* _instantiator = nullptr;
    ObjectTemplate _pin;
};

} // namespace Quorvel::Tillwick
