#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/events/goals/EventGoalItemsFactory.h"

namespace Quorvel::Tillwick {

class EventRunner;
class GameService;
class PlayerGoalProgresses;
class UIState;

// Counts what the player does on an event's farm towards its goals. Returns to the main farm when no more can
// be reached, but not during a harvest or while the screen with the rewards is open.
class EventGoalRunner : public Kiln::IInitializable {
public:
    EventGoalRunner(GameService& game, const EventGoalItemsFactory& goals,
                    const PlayerGoalProgresses& progresses, const EventRunner& event, const UIState& uiState);
    void Initialize() override;

    const EventGoalItemsFactory::Items Items;

private:
    GameService& _game;
    const PlayerGoalProgresses& _progresses;
    const EventRunner& _event;
    const UIState& _uiState;
};

} // namespace Quorvel::Tillwick
