#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

#include <string>

namespace Quorvel::Tillwick {

class EventCollectionRunner;

// Creates a button for each current event, or only for those at one place on the map. A button can ask for
// its EventRunner, and decides itself when it is visible.
class EventButtonManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    std::string Location; // place on the map; empty for all

private:
    Kiln::Need<const EventCollectionRunner> _events{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    ObjectTemplate _button;
};

} // namespace Quorvel::Tillwick
