#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"

namespace Quorvel::Tillwick {

class TutorialPlayerGoals;

// Shows an object at only one step of the tutorial.
class ActiveWhenTutorialStep : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const TutorialPlayerGoals* goals);
    static constexpr auto Injection = &ActiveWhenTutorialStep::Init;

    TutorialStep Step = TutorialStep::unlock_carrots;
    Kiln::Ref<Kiln::SceneObject> Target; // its own object if none is given
};

} // namespace Quorvel::Tillwick
