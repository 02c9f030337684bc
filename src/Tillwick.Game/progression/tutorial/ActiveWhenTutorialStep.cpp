/*
 * Compares each shown tutorial step with the configured one and switches the object on or off
 * accordingly. The subscription is held by the component's own object even if another one is the
 * target, so what is switched and what keeps the subscription can differ.
 */
#include "Tillwick.Game/progression/tutorial/ActiveWhenTutorialStep.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/progression/tutorial/TutorialPlayerGoals.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepContext.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<ActiveWhenTutorialStep> listed;

void ActiveWhenTutorialStep::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ActiveWhenTutorialStep>(info)
        .Field("Step", &ActiveWhenTutorialStep::Step)
        .Field("Target", &ActiveWhenTutorialStep::Target);
}

// Subscribes on injection, because OnCreated isn't called while the object is inactive.
void ActiveWhenTutorialStep::Init(const TutorialPlayerGoals* goals) {
    Object().Add(TutorialStepContext::ShownStep(goals).Subscribe(
        [this](std::int32_t step) { (Target ? *Target : Object()).SetActive(step == NumberOf(Step)); }));
}

} // namespace Quorvel::Tillwick
