#include "Tillwick.Game/events/goals/EventGoalCompletedOverlays.h"

#include "Tillwick.Game/events/goals/EventGoalRunner.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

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
        _game.Farm->Add(_popups.Ask({.Name = "EventGoalCompleted",
                                     .QuietSeconds = DelayAfter(goal.Data->Goal->Type),
                                     .IsDue = goal.State->Completed,
                                     .Open = [this, goal] { Show(goal); }}));
    }
}

void EventGoalCompletedOverlays::Show(const LocationGoalItem& goal) {
    goal.State->Seen.Set(true);
    _uiState.MenuOpen.Set(std::make_shared<GoalMenu>(goal));
}

} // namespace Quorvel::Tillwick
