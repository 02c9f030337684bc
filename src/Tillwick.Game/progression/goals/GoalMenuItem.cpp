/*
 * Feeds one row of the goals panel with texts, progress and cooldown, and passes the player's
 * choice to claim or skip on to PlayerGoals. SetupGoal must supply the goal before the streams are
 * read, as they look into its data and state directly. Claiming also sets _isLeaving for a short
 * time, which holds back the cooldown view while the finished goal animates away.
 */
#include "Tillwick.Game/progression/goals/GoalMenuItem.h"

#include "Kiln/motion/Animator.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/crops/PlotData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/texts/TimeInWords.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<GoalMenuItem> listed;

void GoalMenuItem::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<GoalMenuItem>(info)
        .Member("Picture", &GoalMenuItem::Picture)
        .Member("DescText", &GoalMenuItem::DescText)
        .Member("GemRewardText", &GoalMenuItem::GemRewardText)
        .Member("ExpRewardText", &GoalMenuItem::ExpRewardText)
        .Member("ProgressText", &GoalMenuItem::ProgressText)
        .Member("ProgressSlider", &GoalMenuItem::ProgressSlider)
        .Member("Completed", &GoalMenuItem::Completed)
        .Member("CooldownOn", &GoalMenuItem::CooldownOn)
        .Member("CooldownText", &GoalMenuItem::CooldownText)
        .Member("SkipQuestion", &GoalMenuItem::SkipQuestion)
        .Operation("CompleteGoal", &GoalMenuItem::CompleteGoal)
        .Operation("RemoveGoal", &GoalMenuItem::RemoveGoal);
}

// A goal about a crop shows the crop.
Kiln::Stream<Kiln::Picture> GoalMenuItem::Picture() const {
    const auto& crop = _goal->State->CropName;
    return Kiln::Just(Kiln::Picture{crop.empty() ? _goal->Data->ImagePrefabName : crop});
}

Kiln::Stream<std::string> GoalMenuItem::DescText() const {
    const auto& goal = *_goal->Data->Goal;
    const auto& state = *_goal->State;
    const auto crop = state.CropName.empty() ? "" : _texts->Text(PlotData::NameKey(state.CropName));
    // Texts usually take the amount first and the crop second. The crop is an empty text for goals
    // without one, which keeps the positions stable.
    std::vector<Kiln::FormatValue> arguments = {PlayerNumbers::Amount(state.TargetAmount), crop};
    // The text for this type has the crop as its first argument, so the amount is dropped.
    if (goal.Type == PlayerGoalType::chooseCrop) arguments = {crop};
    // A goal for a certain plot names the plot in second place. This needs the list of two
    // arguments, so such a goal must not have the type chooseCrop.
    if (const auto* plot = dynamic_cast<const UnlockSpecificPlotGoal*>(&goal)) arguments[1] = plot->Plot;
    return Kiln::Just(_texts->Text(_goal->Data->DescLocKey, arguments));
}

Kiln::Stream<std::string> GoalMenuItem::GemRewardText() const {
    return Kiln::Just(std::to_string(_goal->Data->GemReward.IntAmount()));
}

Kiln::Stream<std::string> GoalMenuItem::ExpRewardText() const {
    return Kiln::Just(std::to_string(_goal->Data->ExpReward.IntAmount()));
}

Kiln::Stream<bool> GoalMenuItem::CooldownOn() const {
    // Both conditions matter: the timer may already run while the claimed goal is still on screen.
    // Distinct drops the repeats that each tick of the timer would cause.
    return Kiln::CombineLatest(_goal->State->CooldownTimer, _isLeaving,
                               [](float seconds, bool isLeaving) { return seconds > 0 && !isLeaving; })
        .Distinct();
}

Kiln::Stream<std::string> GoalMenuItem::CooldownText() const {
    return _goal->State->CooldownTimer.Map([this](float seconds) {
        // Fractions are cut off, so 59.8 seconds are shown as 59.
        return _texts->Text("goals.Next", {TimeInWords(*_texts, static_cast<std::int64_t>(seconds))});
    });
}

Kiln::Stream<std::string> GoalMenuItem::SkipQuestion() const {
    // Uses the full cooldown from the settings, since the question is asked before the skip and
    // this goal's timer doesn't tell the wait yet.
    const auto seconds = static_cast<std::int64_t>(_settings->GoalCooldown);
    return Kiln::Just(_texts->Text("goals.Skip.Confirm", {TimeInWords(*_texts, seconds)}));
}

void GoalMenuItem::CompleteGoal() {
    Debuggable::debug(*this, "CompleteGoal");
    // Keeps a second press, for example during the exit animation, from paying a goal that is
    // already claimed or skipped.
    if (_goal->State->ClaimedOrSkipped) return;
    // Must come before the reward is given, so that a cooldown started by the claim doesn't show
    // over the leaving goal.
    _isLeaving.Set(true);
    _goals->GiveRewardForGoal(_goal);
    Get<Kiln::Animator>()->SetTrigger("GoalExit");
    // Lets the cooldown appear after 0.75 seconds. If the exit animation gets longer, this time
    // has to grow with it.
    Add(Kiln::Timer(0.75).Subscribe([this](std::int64_t) { _isLeaving.Set(false); }));
}

void GoalMenuItem::RemoveGoal() {
    Debuggable::debug(*this, "RemoveGoal");
    // Skipping plays no exit here and leaves _isLeaving alone, so the cooldown can show at once.
    _goals->SkipGoal(_goal);
}

} // namespace Quorvel::Tillwick
