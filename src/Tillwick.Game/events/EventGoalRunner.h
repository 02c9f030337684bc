#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/events/EventGoalItemsFactory.h"

namespace Quorvel::Tillwick {

class EventRunner;
class GameService;
class PlayerGoalProgresses;

// Counts what the player does on an event's farm towards its goals, and leaves the farm when there is nothing
// more to win.
class EventGoalRunner : public Kiln::IInitializable {
public:
    EventGoalRunner(GameService& game, const EventGoalItemsFactory& goals,
                    const PlayerGoalProgresses& progresses, const EventRunner& event);
    void Initialize() override;

    const EventGoalItemsFactory::Items Items;

private:
    GameService& _game;
    const PlayerGoalProgresses& _progresses;
    const EventRunner& _event;
};

} // namespace Quorvel::Tillwick
