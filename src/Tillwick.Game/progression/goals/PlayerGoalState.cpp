/*
 * Keeps the amount reached for one goal and derives the rest from it: completion, the text and the
 * share are all mapped from CurrentAmount and follow each change of it. ProgressCurrentAmount adds
 * a step and doesn't stop at the target, so the two views limit what they show. The daily goals'
 * state adds a cooldown and flags, which this code only stores.
 */
#include "Tillwick.Game/progression/goals/PlayerGoalState.h"

#include "Tillwick.Core/numbers/PlayerNumbers.h"

#include <limits>

namespace Quorvel::Tillwick {

// Compares whole numbers, as players see them, or the amounts themselves if those are too large.
static bool IsReached(const BigDouble& current, const BigDouble& target, std::int64_t wholeTarget) {
    if (wholeTarget == std::numeric_limits<std::int64_t>::max()) return current >= target;
    return current.ToLong() >= wholeTarget;
}

PlayerGoalBaseState::PlayerGoalBaseState(std::string id, BigDouble startAmount, BigDouble targetAmount,
                                         std::string cropName)
    : id(std::move(id)), CurrentAmount(startAmount), TargetAmount(targetAmount),
      CropName(std::move(cropName)),
      Completed(CurrentAmount
                    .Map([targetAmount, whole = targetAmount.ToLong()](const BigDouble& current) {
                        return IsReached(current, targetAmount, whole);
                    })
                    .ToProperty(false)) {}

void PlayerGoalBaseState::ProgressCurrentAmount(BigDouble increment) {
    CurrentAmount.Set((CurrentAmount.Value() + increment).RoundSmall());
}

Kiln::Stream<std::string> PlayerGoalBaseState::ProgressNumbers() const {
    return CurrentAmount.Map([target = TargetAmount](BigDouble current) {
        return PlayerNumbers::Amount(BigDouble::Min(current, target).RoundSmall()) + " / " +
               PlayerNumbers::Amount(target);
    });
}

Kiln::Stream<float> PlayerGoalBaseState::Progress() const {
    return CurrentAmount.Map([target = TargetAmount](BigDouble current) {
        // The first case also covers a target of zero, which would otherwise be a divisor. With 3
        // of 10 the share is 0.3, with 12 of 10 it is 1.
        return current >= target ? 1 : (current / target).ToFloat();
    });
}

PlayerGoalState::PlayerGoalState(std::string id, BigDouble currentAmount, BigDouble targetAmount,
                                 float cooldown, bool claimedOrSkipped, bool goalSeen,
                                 std::int64_t createdTimeStamp, std::string cropName)
    : PlayerGoalBaseState(std::move(id), currentAmount, targetAmount, std::move(cropName)),
      CooldownTimer(cooldown), ClaimedOrSkipped(claimedOrSkipped), GoalSeen(goalSeen),
      CreatedTimeStamp(createdTimeStamp) {}

} // namespace Quorvel::Tillwick
