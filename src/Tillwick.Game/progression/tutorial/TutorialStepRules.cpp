/*
 * Translates step numbers between the legacy numbering, the present one and the one in reports,
 * which differ by the two inserted planting steps. WhereNewHigh is separate: it filters a stream
 * of progress so that falling back and catching up isn't reported twice.
 */
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Format.h"
#include "Tillwick.Core/log/Debug.h"

#include <algorithm>
#include <optional>

namespace Quorvel::Tillwick {

static constexpr auto completedStep = NumberOf(TutorialStep::completed);

std::int32_t TutorialStepRules::MigrateLegacyStep(std::int32_t step) {
    if (step < NotStartedStep || step > LegacyHighestSavedStep) {
        Debug::LogError(
            Kiln::Format("[Tutorial] Legacy PlayerGoalStep {0} is out of range; kept unchanged", step));
        return step;
    }
    // Steps below 3 keep their number, 3 to 10 move up by 2 (3 becomes 5, 10 becomes 12), and both
    // 11 and 12 become 13. Adding 2 to 12 would give 14, which is no step.
    if (step < LegacyFirstShiftedStep) return step;
    return step >= LegacyCompletedStep ? completedStep : step + InsertedStepCount;
}

std::int32_t TutorialStepRules::RestoreInterruptedStep(std::int32_t step) {
    if (step == NumberOf(TutorialStep::plant_carrots)) return NumberOf(TutorialStep::enter_planting_mode);
    // The restart has already left the planting mode, which is all this goal asks for, so the next
    // step follows.
    if (step == NumberOf(TutorialStep::exit_planting_mode)) return NumberOf(TutorialStep::unlock_cows);
    return step;
}

// Step 1 gives "1", steps 2 to 4 give "2.1" to "2.3", and step 5 gives "3" again.
std::string TutorialStepRules::AnalyticsStage(std::int32_t step) {
    const auto firstInserted = NumberOf(TutorialStep::enter_planting_mode);
    if (step < firstInserted) return std::to_string(step);
    if (step <= firstInserted + InsertedStepCount) return "2." + std::to_string(step - firstInserted + 1);
    return std::to_string(step - InsertedStepCount);
}

std::string TutorialStepRules::AnalyticsStageName(std::int32_t step) {
    if (step < 0 || step > completedStep) return UnknownStageName;
    return Kiln::EnumText(static_cast<TutorialStep>(step));
}

Kiln::Stream<std::int32_t> WhereNewHigh(const Kiln::Stream<std::int32_t>& progress) {
    struct HighWaterMark {
        std::optional<std::int32_t> Value;
        bool IsNewHigh = false;
    };
    // The first value only sets the mark. For 5, 3, 6, 6, 7 it sends 6 and 7: the 3 leaves the
    // mark at 5, and the second 6 isn't higher.
    return progress
        .Scan(HighWaterMark(),
              [](const HighWaterMark& mark, std::int32_t value) {
                  if (!mark.Value) return HighWaterMark{value, false};
                  return HighWaterMark{std::max(*mark.Value, value), value > *mark.Value};
              })
        .Filter([](const HighWaterMark& mark) { return mark.IsNewHigh; })
        .Map([](const HighWaterMark& mark) { return *mark.Value; });
}

} // namespace Quorvel::Tillwick
