#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/ObjectTemplate.h"
#include "Tillwick.Game/progression/goals/PlayerGoalData.h"

namespace Quorvel::Tillwick {

class EventGoalItemsFactory;
class EventRunner;

// Shows an event's goals, or only those of some types: a copy of the template for each. A copy can ask for
// its LocationGoalItem and for the Reward.
class EventItemObjectProvider : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    std::vector<LocationGoalType> Types; // none: all
    bool ShowOnlyCollectable = false;    // those that are reached

private:
    Kiln::Need<const EventRunner> _event{*this};
    Kiln::Need<const EventGoalItemsFactory> _goals{*this};
    ObjectTemplate _template;
};

} // namespace Quorvel::Tillwick
