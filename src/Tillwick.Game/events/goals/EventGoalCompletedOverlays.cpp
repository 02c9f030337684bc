#include "Tillwick.Game/events/goals/EventGoalCompletedOverlays.h"

#include "Tillwick.Game/events/goals/EventGoalRunner.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

namespace {

class GoalMenu : public ContextedMenu {
public:
    explicit GoalMenu(LocationGoalItem goal)
        : ContextedMenu(Tillwick::MenuId::EventGoalGompletedOverlay, Tillwick::MenuType::FullScreen),
          _goal(std::move(goal)) {}
    void BindContext(Kiln::Container& container) const override { _goal.BindTo(container); }

private:
    const LocationGoalItem _goal;
};

// What leads to these goals is a sight of its own.
double DelayAfter(PlayerGoalType goal) {
    switch (goal) {
    case PlayerGoalType::prestige:
    case PlayerGoalType::currency:
        return 2;
    case PlayerGoalType::watchAd:
        return 3;
    default:
        return 0.5;
    }
}

} // namespace

void EventGoalCompletedOverlays::Initialize() {
    for (const auto& goal : _goals.Items) {
        if (goal.Data->Type != LocationGoalType::NORMAL || goal.State->Seen.Value()) continue;
        _game.Farm->Add(
            goal.State->Completed.First([](bool isDone) { return isDone; }).Subscribe([this, goal](bool) {
                Add(goal);
            }));
    }
}

void EventGoalCompletedOverlays::Add(const LocationGoalItem& goal) {
    _waiting.push_back(goal);
    if (_waiting.size() == 1) WaitForFarm();
}

void EventGoalCompletedOverlays::WaitForFarm() {
    const double delay = DelayAfter(_waiting.front().Data->Goal->Type);
    _game.Farm->Add(_uiState.MenuBeenClosedForTrigger(delay).Subscribe([this](bool) {
        Show(_waiting.front());
        _waiting.pop_front();
        if (!_waiting.empty()) WaitForFarm();
    }));
}

void EventGoalCompletedOverlays::Show(const LocationGoalItem& goal) {
    goal.State->Seen.Set(true);
    _uiState.MenuOpen.Set(std::make_shared<GoalMenu>(goal));
}

} // namespace Quorvel::Tillwick
