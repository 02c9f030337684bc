#include "Tillwick.Game/progression/tutorial/ActiveWhenTutorialStep.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/progression/tutorial/TutorialPlayerGoals.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<ActiveWhenTutorialStep> listed;

// Where there is no tutorial it is completed.
static Kiln::Stream<std::int32_t> ShownStep(const TutorialPlayerGoals* goals) {
    if (goals) return goals->VisualStep;
    return Kiln::Just(static_cast<std::int32_t>(TutorialStep::completed));
}

void ActiveWhenTutorialStep::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ActiveWhenTutorialStep>(info)
        .Field("Step", &ActiveWhenTutorialStep::Step)
        .Field("Target", &ActiveWhenTutorialStep::Target);
}

// Also on an inactive object: nobody else would wake it up.
void ActiveWhenTutorialStep::Init(const TutorialPlayerGoals* goals) {
    Object().Add(ShownStep(goals).Subscribe([this](std::int32_t step) {
        (Target ? *Target : Object()).SetActive(step == static_cast<std::int32_t>(Step));
    }));
}

} // namespace Quorvel::Tillwick
