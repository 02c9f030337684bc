/*
 * Runs the tutorial on two step numbers: the saved PlayerGoalStep and the shown VisualStep.
 * BindSubscribers watches the condition of each goal and lets MoveGoalStep advance the saved step.
 * SetupStep later copies the saved step to VisualStep, once the player's level suffices. Between
 * the two, the saved step is ahead of the shown one. The subscriptions belong to the farm, while
 * moves of the saved step go through one queue so that they don't nest.
 */
#include "Tillwick.Game/progression/tutorial/TutorialPlayerGoals.h"

#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <algorithm>

namespace Quorvel::Tillwick {

// The order must match TutorialStep, because the step number is the index here: entry 5 is
// unlock_cows. There is no entry for completed, so valid indexes are 0 to 12.
TutorialPlayerGoals::TutorialPlayerGoals(GameService& game)
    : Items{{GoalType::unlock, 0, "Carrots"},
            {GoalType::collectCoins, 20},
            {GoalType::enterPlantingMode, 5, "Carrots"},
            {GoalType::plantCarrots, 5, "Carrots"},
            {GoalType::exitPlantingMode},
            {GoalType::unlock, 0, "Cows"},
            {GoalType::collectCoins2, 200},
            {GoalType::automateCarrots, 0, "Carrots"},
            {GoalType::cloudOpened},
            {GoalType::unlock, 0, "Strawberries"},
            {GoalType::sunOpened},
            {GoalType::unlock, 0, "Blueberries"},
            {GoalType::harvest, game.Player.HarvestRequirement.Value()}},
      _game(game) {}

// Goals that are already reached move the step at once. The queue delays that until all steps are watched.
void TutorialPlayerGoals::Initialize() {
    _moves.Run([this] { BindSubscribers(); });
}

void TutorialPlayerGoals::BindSubscribers() {
    using enum TutorialStep;
    const auto watch = [this](TutorialStep from, TutorialStep to, const Kiln::Stream<bool>& isDone) {
        _game.Farm->Add(isDone.Filter(RXExt::IsTrue).Subscribe([=, this](bool) { MoveGoalStep(from, to); }));
    };
    // Each step leads to the next one, the last from harvest (12) to completed (13). The planting
    // steps, 2 to 4, follow the saved step, the others the shown one.
    for (int index = 0; index < static_cast<int>(completed); ++index) {
        const auto step = static_cast<TutorialStep>(index);
        const bool isPlanting = step >= enter_planting_mode && step <= exit_planting_mode;
        watch(step, static_cast<TutorialStep>(index + 1),
              isPlanting ? PlantingModeStepObs(step, [this, step] { return IsDone(step); }) : GoalObs(step));
    }
    // The one way back: closing the planting mode before enough carrots are planted returns the
    // saved step from 3 to 2, so the player is asked to open it again.
    watch(plant_carrots, enter_planting_mode,
          PlantingModeStepObs(plant_carrots, [this] { return RXExt::Not(_game.UI->ToggleMenuOn); }));
    // Only a step back is shown from here. A step forward leaves VisualStep alone, so that the
    // reached goal stays visible until SetupStep is called for the next one.
    _game.Farm->Add(_game.Player.PlayerGoalStep.Subscribe([this](std::int32_t step) {
        if (step < VisualStep.Value()) SetupStep();
    }));
    _game.Farm->Add(VisualStep.Subscribe([this](std::int32_t step) {
        // The shown step can be -1 before the start and 13 at the end, both outside Items, so the
        // range is checked before indexing.
        const bool isBed = step >= 0 && step < std::ssize(Items) && Items[step].type == GoalType::unlock;
        _game.Plots.WantedBed.Set(isBed ? Items[step].plotName : "");
    }));
}

// Sends what the condition sends, as long as the step is the current one.
static Kiln::Stream<bool> While(const Kiln::Property<std::int32_t>& current, TutorialStep step,
                                const std::function<Kiln::Stream<bool>()>& condition) {
    // SwitchMap drops the earlier condition when the step changes. The condition is a function, so
    // its stream is built only when its step becomes current, with the values of that moment.
    return current.SwitchMap([step, condition](std::int32_t now) {
        return now == NumberOf(step) ? condition() : Kiln::Stream<bool>();
    });
}

Kiln::Stream<bool> TutorialPlayerGoals::GoalObs(TutorialStep step) const {
    return While(VisualStep, step, [this, step] { return IsDone(step); });
}

Kiln::Stream<bool> TutorialPlayerGoals::PlantingModeStepObs(TutorialStep step,
                                                            const Condition& condition) const {
    return While(_game.Player.PlayerGoalStep, step, condition);
}

// The step must come before completed, since Items.at throws for 13. The lambdas copy the required
// amount, so their streams don't depend on the local reference.
Kiln::Stream<bool> TutorialPlayerGoals::IsDone(TutorialStep step) const {
    using enum TutorialStep;
    const auto& ui = *_game.UI;
    const auto& money = _game.Player.Money;
    const auto& needed = Items.at(static_cast<std::size_t>(step)).requirement;
    switch (step) {
    case unlock_carrots:
        return HasBed(1);
    case collect_coins_1:
        return money.Map([needed](BigDouble coins) { return coins.RoundSmall() >= needed; });
    case enter_planting_mode:
        return ui.ToggleMenuOn;
    case plant_carrots:
        return _game.Plots.At(1).State->ProductionAmount.Map(
            [needed](float stacks) { return BigDouble(stacks) >= needed; });
    case exit_planting_mode:
        return RXExt::Not(ui.ToggleMenuOn);
    case unlock_cows:
        return HasBed(2);
    case collect_coins2:
        return money.Map([needed](BigDouble coins) { return coins >= needed; });
    case automate_carrots:
        return _game.Plots.At(1).State->Farmer;
    case cloud:
        return ui.CloudEventShown;
    case unlock_strawberries:
        return HasBed(4);
    case sun:
        return ui.SunEventShown;
    case unlock_blueberries:
        return HasBed(5);
    case harvest:
        // Any bed at the required position or beyond it counts, so a player who is already further
        // along isn't held up.
        return HasBed(_game.Player.HarvestRequirement.Value(), true);
    case completed:
        break;
    }
    return {};
}

Kiln::Stream<bool> TutorialPlayerGoals::HasBed(int position, bool orLater) const {
    const auto isMeant = [=](const auto& plot) {
        return plot->Data->FarmPosition == position || (orLater && plot->Data->FarmPosition > position);
    };
    // The count serves only as a signal that the beds changed; its value is ignored and the beds
    // are searched again. The lambda refers to the collection itself, which must outlive the
    // stream.
    const auto& unlocked = _game.Plots.UnlockedPlots;
    return unlocked.Count().Map(
        [&unlocked, isMeant](std::size_t) { return std::ranges::any_of(unlocked, isMeant); });
}

// The saved step is compared inside the queue, when the move's turn comes, because an earlier move
// may have changed it. A move from 1 to 2 thus does nothing if the step is already 2.
void TutorialPlayerGoals::MoveGoalStep(TutorialStep from, TutorialStep to) {
    _moves.Run([this, from, to] {
        auto& saved = _game.Player.PlayerGoalStep;
        if (saved.Value() == NumberOf(from)) saved.Set(NumberOf(to));
    });
}

void TutorialPlayerGoals::SetupStep() {
    const Kiln::ReadOnlyProperty<std::int32_t> saved = _game.Player.PlayerGoalStep;
    // Set before subscribing: if the level already suffices, the callback can run at once and
    // clear the flag, which would otherwise stay true.
    WaitsForLevel.Set(true);
    _levelWait =
        _game.Player.Level
            .First([saved](std::int32_t level) { return level >= StepToLevelRequirement(saved.Value()); })
            .Subscribe([this, saved](std::int32_t) {
                // Reads the saved step again, so moves made during the wait are included and the
                // latest step is shown.
                VisualStep.Set(saved.Value());
                WaitsForLevel.Set(false);
            });
}

// Steps up to 1 need level 1, steps 2 to 6 level 2, step 7 level 3, steps 8 and 9 level 4, and
// steps 10 to 12 level 5. The completed step needs only level 1, so the end of the tutorial
// doesn't wait for a higher level.
std::int32_t TutorialPlayerGoals::StepToLevelRequirement(std::int32_t step) {
    using enum TutorialStep;
    const auto isBefore = [step](TutorialStep other) { return step < NumberOf(other); };
    if (isBefore(enter_planting_mode) || !isBefore(completed)) return 1;
    if (isBefore(automate_carrots)) return 2;
    if (isBefore(cloud)) return 3;
    return isBefore(sun) ? 4 : 5;
}

} // namespace Quorvel::Tillwick
