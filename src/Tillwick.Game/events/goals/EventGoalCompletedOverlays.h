#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/events/goals/EventGoalItemsFactory.h"

namespace Quorvel::Tillwick {

class EventGoalRunner;
class GameService;
class PopupHost;
class UIState;

// Celebrates each ordinary goal that is completed on an event's farm, only once.
class EventGoalCompletedOverlays : public Kiln::IInitializable {
public:
    EventGoalCompletedOverlays(EventGoalRunner& goals, GameService& game, PopupHost& popups, UIState& uiState)
        : _goals(goals), _game(game), _popups(popups), _uiState(uiState) {}
    void Initialize() override;

private:
    void Show(const LocationGoalItem& goal);

    EventGoalRunner& _goals;
    GameService& _game;
    PopupHost& _popups;
    UIState& _uiState;
};

} // namespace Quorvel::Tillwick
