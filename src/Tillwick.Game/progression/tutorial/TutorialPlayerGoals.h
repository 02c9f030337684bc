#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"
#include "Kiln/streams/Scheduler.h"
#include "Kiln/streams/Subscription.h"
#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"

#include <functional>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class GameService;

// What a goal of the tutorial asks for.
enum class GoalType {
    unlock,
    plantCarrots,
    collectCoins,
    collectCoins2,
    automateCarrots,
    harvest,
    sunOpened,
    cloudOpened,
    enterPlantingMode,
    exitPlantingMode,
};

struct TutorialPlayerGoalItem {
    GoalType type = GoalType::unlock;
    BigDouble requirement = 0; // the amount, where there is one
    std::string plotName;      // the crop, if there is one
};

// The goals that lead a new player through the game. The saved step advances as soon as its goal is reached.
// The shown step follows after the praise, when the player has claimed the level for it.
class TutorialPlayerGoals : public Kiln::IInitializable {
public:
    explicit TutorialPlayerGoals(GameService& game);
    void Initialize() override;

    const std::vector<TutorialPlayerGoalItem> Items; // by TutorialStep
    Kiln::Property<std::int32_t> VisualStep{TutorialStepRules::NotStartedStep};

    // Shows the saved step as soon as the player has claimed the level for it.
    void SetupStep();
    Kiln::Property<bool> WaitsForLevel{false};
    static std::int32_t StepToLevelRequirement(std::int32_t step);

private:
    using Condition = std::function<Kiln::Stream<bool>()>;

    void BindSubscribers();
    // Sends whether the step's goal is reached, but only while that step is shown.
    Kiln::Stream<bool> GoalObs(TutorialStep step) const;
    // The same for the steps of planting. They already count before they are shown, because planting is one
    // action for the player.
    Kiln::Stream<bool> PlantingModeStepObs(TutorialStep step, const Condition& condition) const;
    Kiln::Stream<bool> IsDone(TutorialStep step) const;
    Kiln::Stream<bool> HasBed(int position, bool orLater = false) const;
    void MoveGoalStep(TutorialStep from, TutorialStep to);

    GameService& _game;
    Kiln::CurrentThreadQueue _moves;
    Kiln::Subscription _levelWait;
};

} // namespace Quorvel::Tillwick
