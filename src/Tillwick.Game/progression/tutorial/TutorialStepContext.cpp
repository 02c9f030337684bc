/*
 * Offers the shown tutorial step to views as a member stream, fed from TutorialPlayerGoals when
 * Init is called.
 */
#include "Tillwick.Game/progression/tutorial/TutorialStepContext.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/progression/tutorial/TutorialPlayerGoals.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<TutorialStepContext> listed;

void TutorialStepContext::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<TutorialStepContext>(info).Member("VisualStep", &TutorialStepContext::VisualStep);
}

// Without goals, the stream sends the single value 13, so views need no case for a null pointer.
Kiln::Stream<std::int32_t> TutorialStepContext::ShownStep(const TutorialPlayerGoals* goals) {
    if (goals) return goals->VisualStep;
    return Kiln::Just(NumberOf(TutorialStep::completed));
}

} // namespace Quorvel::Tillwick
