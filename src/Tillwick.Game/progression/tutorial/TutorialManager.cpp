/*
 * Runs the tutorial's goal display: it sets up the current step, turns the progress into a phase
 * and a text, and ends the tutorial. Two numbers drive it: the saved step, which can run ahead,
 * and the shown step, which may still be at a goal already reached. Once the shown step is the
 * completed one, the done flag is set and the object destroys itself.
 */
#include "Tillwick.Game/progression/tutorial/TutorialManager.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/progression/tutorial/TutorialMenuGate.h"
#include "Tillwick.Game/progression/tutorial/TutorialPlayerGoals.h"
#include "Tillwick.Game/progression/tutorial/TutorialStepRules.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<TutorialManager> listed;

void TutorialManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<TutorialManager>(info)
        .Member("IsClear", &TutorialManager::IsClear)
        .Member("GoalPhase", &TutorialManager::GoalPhase)
        .Member("GoalText", &TutorialManager::GoalText)
        .Member("ShowsSwiping", &TutorialManager::ShowsSwiping)
        .Operation("SetupStep", &TutorialManager::SetupStep);
}

void TutorialManager::Init(TutorialPlayerGoals* goals, const TutorialMenuGate* gate) {
    _goals = goals;
    _gate = gate;
}

void TutorialManager::OnStart() {
    // Farms without goals count as done at once. The rest of the method needs the goals, so this
    // must stay first.
    if (!_goals) return TutorialCompleted();
    _game->UI->TutorialDone.Set(false);
    auto& saved = _game->Player.PlayerGoalStep;
    // Replaces the marker of a new player with 0, the index of the first goal, before the step is
    // set up.
    if (saved.Value() == TutorialStepRules::NotStartedStep) saved.Set(0);
    Add(_goals->VisualStep.First([](std::int32_t step) { return step >= NumberOf(TutorialStep::completed); })
            .Subscribe([this](std::int32_t) { TutorialCompleted(); }));
    SetupStep();
}

void TutorialManager::TutorialCompleted() {
    _game->UI->TutorialDone.Set(true);
    Object().Destroy();
}

void TutorialManager::SetupStep() { _goals->SetupStep(); }

Kiln::Stream<bool> TutorialManager::IsClear() const {
    // Without a gate the stream is a constant false, so it can be read on farms that have none.
    return _gate ? Kiln::Stream<bool>(_gate->IsClear) : Kiln::Just(false);
}

Kiln::Stream<int> TutorialManager::GoalPhase() const {
    return Kiln::CombineLatest(_goals->VisualStep, _goals->WaitsForLevel, _game->Player.PlayerGoalStep,
                               [](std::int32_t shown, bool waits, std::int32_t saved) {
                                   // 0 means no goal to show, 1 an open goal and 2 a reached one.
                                   // Shown 3 with saved 3 gives 1, and with saved 4 gives 2;
                                   // waiting for a level gives 0 in both cases.
                                   if (shown < 0 || waits) return 0;
                                   return saved > shown ? 2 : 1;
                               });
}

// When several goals were reached at once, the praise is for the last one.
Kiln::Stream<std::string> TutorialManager::GoalText() const {
    return Kiln::CombineLatest(_goals->VisualStep, _game->Player.PlayerGoalStep,
                               [this](std::int32_t shown, std::int32_t saved) {
                                   // Shown 2 and saved 5 give goal 4, the last one reached; shown
                                   // 2 and saved 2 give goal 2, still open. If both are negative,
                                   // the cast makes a huge index, which the size check turns into
                                   // an empty text.
                                   const auto step = static_cast<std::size_t>(std::max(shown, saved - 1));
                                   const auto& goals = _goals->Items;
                                   return step < goals.size() ? CreateDescription(goals[step]) : "";
                               })
        .Distinct();
}

Kiln::Stream<bool> TutorialManager::ShowsSwiping() const {
    return Kiln::CombineLatest(_goals->VisualStep, _game->Player.PlayerGoalStep, _game->Plots.NotCollected,
                               [](std::int32_t shown, std::int32_t saved, BigDouble waiting) {
                                   constexpr auto step = NumberOf(TutorialStep::collect_coins_1);
                                   // Both steps must match, so the hint ends as soon as the goal
                                   // is reached, even while it is still shown. It also needs coins
                                   // that wait to be collected.
                                   return shown == step && saved == step && waiting > 0;
                               })
        .Distinct();
}

static std::string DescriptionKey(const TutorialPlayerGoalItem& goal) {
    switch (goal.type) {
    case GoalType::unlock:
        if (goal.plotName == "Carrots") return "tutorial.goal.01";
        if (goal.plotName == "Cows") return "tutorial.goal.02";
        if (goal.plotName == "Strawberries") return "tutorial.goal.08_new";
        // Any other plot shares this text.
        return "tutorial.goal.10_new";
    case GoalType::plantCarrots:
        return "PlantMenu.helper.text";
    case GoalType::collectCoins:
        return "tutorial.goal.03";
    case GoalType::collectCoins2:
        return "tutorial.goal.032";
    case GoalType::automateCarrots:
        return "tutorial.goal.05_new";
    case GoalType::harvest:
        return "tutorial.goal.marketplot";
    case GoalType::sunOpened:
        return "tutorial.goal.08";
    case GoalType::cloudOpened:
        return "tutorial.goal.07";
    case GoalType::enterPlantingMode:
        return "tutorial.goal.04_new";
    case GoalType::exitPlantingMode:
        return "tutorial.goal.05_new1";
    }
    // Reached only by a type without a case, since the switch has no default.
    return "";
}

std::string TutorialManager::CreateDescription(const TutorialPlayerGoalItem& goal) const {
    const auto& amount = goal.requirement;
    // 250 and even 1000 are written out as whole numbers; 1500 gets the player's number format.
    const auto amountText = amount > 1000 ? PlayerNumbers::Amount(amount) : std::to_string(amount.ToInt());
    const auto crop = goal.plotName.empty() ? "" : _texts->Text("Plots." + goal.plotName);
    // The values are passed by position: the crop comes first in a goal without an amount, but
    // second after an amount. The texts have to match this.
    if (amount <= 0) return _texts->Text(DescriptionKey(goal), {crop});
    return _texts->Text(DescriptionKey(goal), {amountText, crop});
}

} // namespace Quorvel::Tillwick
