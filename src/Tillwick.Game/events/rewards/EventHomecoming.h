#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"
#include "Kiln/tasks/Routine.h"

#include <map>
#include <string>

namespace Quorvel::Tillwick {

// Pays what was won at an event, lets each reward fly from its tile to what the player has of it, and closes
// the screen. It stands beside the screen's EventRewardsUi.
class EventHomecoming : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Collect();
    const Kiln::Property<bool> IsCollected{false};

private:
    Kiln::Routine CarryHome();
    void Carry(const Kiln::SceneObject& tile);

    Kiln::Ref<Kiln::SceneObject> _tiles;    // of an EventRewardTiles, each with a SlerpParticle in it
    Kiln::Ref<Kiln::SceneObject> _counters; // named as the pictures of the rewards; the last one takes others
    std::map<const Kiln::SceneObject*, std::string> _amounts; // what the counters show in the end
};

} // namespace Quorvel::Tillwick
