/*
 * Queues a full-screen celebration for each normal goal of the shown event that the player has not
 * yet seen celebrated. Initialize hands the popup host one request per goal, due when the goal's
 * Completed turns true and with a delay that depends on the goal's type. When the host opens it,
 * Show records the goal as seen and sets the menu.
 */
#include "Tillwick.Game/events/goals/EventGoalCompletedOverlays.h"

#include "Tillwick.Game/events/goals/EventGoalRunner.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

namespace {

// Keeps its own copy of the goal, so that BindContext can hand it to the overlay's views after
// Show has returned.
class GoalMenu : public ContextedMenu {
public:
    explicit GoalMenu(LocationGoalItem goal)
        : ContextedMenu(Tillwick::MenuId::EventGoalGompletedOverlay, Tillwick::MenuType::FullScreen),
          _goal(std::move(goal)) {}
    void BindContext(Kiln::Container& container) const override { _goal.BindTo(container); }

private:
    const LocationGoalItem _goal;
};

// Seconds before the celebration: longer after something worth watching.
constexpr double DefaultNotificationDelay = 0.5;
constexpr double PrestigeNotificationDelay = 2;
constexpr double CurrencyNotificationDelay = 2;
constexpr double WatchSunAdDelay = 3;

// Goal types without a case of their own wait the default half second.
double DelayAfter(PlayerGoalType goal) {
    switch (goal) {
    case PlayerGoalType::prestige:
        return PrestigeNotificationDelay;
    case PlayerGoalType::currency:
        return CurrencyNotificationDelay;
    case PlayerGoalType::watchAd:
        return WatchSunAdDelay;
    default:
        return DefaultNotificationDelay;
    }
}

} // namespace

void EventGoalCompletedOverlays::Initialize() {
    for (const auto& goal : _goals.Items) {
        // Seen is checked only here, when the requests are made. A goal completed earlier but
        // never celebrated still gets its request.
        if (goal.Data->Type != LocationGoalType::NORMAL || goal.State->Seen.Value()) continue;
        // The Open callback copies the goal because it runs after this loop has ended.
        _game.Farm->Add(_popups.Ask({.Name = "EventGoalCompleted",
                                     .QuietSeconds = DelayAfter(goal.Data->Goal->Type),
                                     .IsDue = goal.State->Completed,
                                     .Open = [this, goal] { Show(goal); }}));
    }
}

void EventGoalCompletedOverlays::Show(const LocationGoalItem& goal) {
    // Marks the goal before the menu opens, so that the next Initialize skips it.
    goal.State->Seen.Set(true);
    _uiState.MenuOpen.Set(std::make_shared<GoalMenu>(goal));
}

} // namespace Quorvel::Tillwick
