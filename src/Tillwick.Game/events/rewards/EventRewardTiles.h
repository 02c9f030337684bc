#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/ObjectTemplate.h"

namespace Quorvel::Tillwick {

class EventGoalItemsFactory;
class EventRunner;
struct Reward;

// Shows the total rewards of an event's completed goals, or of its missed ones, with a copy of the template
// for each kind of reward. A copy can ask for its Reward.
class EventRewardTiles : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    bool Missed = false;

private:
    std::vector<Reward> Sum();

    Kiln::Need<const EventRunner> _event{*this};
    Kiln::Need<const EventGoalItemsFactory> _goals{*this};
    ObjectTemplate _tile;
};

} // namespace Quorvel::Tillwick
