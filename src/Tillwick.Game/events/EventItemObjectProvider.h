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
    void Init(const EventRunner& event, const EventGoalItemsFactory& goals);
    static constexpr auto Injection = &EventItemObjectProvider::Init;
    void OnCreated() override;

    std::vector<LocationGoalType> Types; // none: all

private:
    const EventRunner* _event = nullptr;
    const EventGoalItemsFactory* _goals = nullptr;
    ObjectTemplate _template;
};

} // namespace Quorvel::Tillwick
