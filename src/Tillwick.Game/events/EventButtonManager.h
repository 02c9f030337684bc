#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"

#include <string>

namespace Quorvel::Tillwick {

class EventCollectionRunner;

// Makes a button for each event that matters now, or only for those of one place. A button can ask for its
// EventRunner, and knows itself when to be seen.
class EventButtonManager : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    std::string Location; // empty: all

private:
    Kiln::Need<const EventCollectionRunner> _events{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    ObjectTemplate _button;
};

} // namespace Quorvel::Tillwick
