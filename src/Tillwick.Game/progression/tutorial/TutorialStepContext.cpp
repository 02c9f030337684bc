#include "Tillwick.Game/progression/tutorial/TutorialStepContext.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/progression/tutorial/TutorialPlayerGoals.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<TutorialStepContext> listedContext;
static const Kiln::Listed<ActiveWhenTutorialStep> listedStep;

static Kiln::Stream<std::int32_t> ShownStep(const TutorialPlayerGoals* goals) {
    if (goals) return goals->VisualStep;
    return Kiln::Just(static_cast<std::int32_t>(TutorialStep::completed));
}

void TutorialStepContext::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<TutorialStepContext>(info).Member("VisualStep", &TutorialStepContext::VisualStep);
}

void TutorialStepContext::Init(const TutorialPlayerGoals* goals) { VisualStep = ShownStep(goals); }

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
