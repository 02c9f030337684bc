#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/ObjectTemplate.h"
#include "Tillwick.Game/progression/goals/PlayerGoalData.h"

namespace Quorvel::Tillwick {

class EventGoalItemsFactory;
class EventRunner;

// Shows an event's goals, each with a copy of the template. A copy can ask for its LocationGoalItem and its
// Reward.
class EventItemObjectProvider : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    std::vector<LocationGoalType> Types; // only these types; all if empty
    bool ShowOnlyCollectable = false;    // only completed goals

private:
    Kiln::Need<const EventRunner> _event{*this};
    Kiln::Need<const EventGoalItemsFactory> _goals{*this};
    ObjectTemplate _template;
};

} // namespace Quorvel::Tillwick
