#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"
#include "Kiln/tasks/Routine.h"

#include <map>
#include <string>

namespace Quorvel::Tillwick {

// Grants an event's rewards, lets each fly from its tile to its counter, and closes the screen. Needs an
// EventRewardsUi on the same object.
class EventHomecoming : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Collect();
    Kiln::Property<bool> IsCollected{false};

private:
    Kiln::Routine CarryHome();
    void Carry(const Kiln::SceneObject& tile);

    Kiln::Ref<Kiln::SceneObject> _tiles;    // has the EventRewardTiles; each tile contains a SlerpParticle
    Kiln::Ref<Kiln::SceneObject> _counters; // children named like reward pictures; the last is for others
    std::map<const Kiln::SceneObject*, std::string> _amounts; // final texts of the counters
};

} // namespace Quorvel::Tillwick
