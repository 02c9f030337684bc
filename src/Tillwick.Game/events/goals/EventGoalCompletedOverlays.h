#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/events/goals/EventGoalItemsFactory.h"

#include <deque>

namespace Quorvel::Tillwick {

class EventGoalRunner;
class GameService;
class UIState;

// Celebrates each ordinary goal that is reached on an event's farm, once ever. Several are shown one after
// the other, each when the player has looked at nothing but the farm for a while.
class EventGoalCompletedOverlays : public Kiln::IInitializable {
public:
    EventGoalCompletedOverlays(const EventGoalRunner& goals, GameService& game, UIState& uiState)
        : _goals(goals), _game(game), _uiState(uiState) {}
    void Initialize() override;

private:
    void Add(const LocationGoalItem& goal);
    void WaitForFarm();
    void Show(const LocationGoalItem& goal);

    const EventGoalRunner& _goals;
    GameService& _game;
    UIState& _uiState;
    std::deque<LocationGoalItem> _waiting;
};

} // namespace Quorvel::Tillwick
