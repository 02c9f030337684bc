/*
 * Ties each goal of a farm to the progress that the player makes towards it, and watches for the
 * moment when the event can no longer be played.
 */
#include "Tillwick.Game/events/EventGoalRunner.h"

#include "Tillwick.Game/events/EventRunner.h"
#include "Tillwick.Game/events/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/progression/PlayerGoalProgresses.h"

namespace Quorvel::Tillwick {

EventGoalRunner::EventGoalRunner(GameService& game, const EventGoalItemsFactory& goals,
                                 const PlayerGoalProgresses& progresses, const EventRunner& event)
    : Items(goals.Create(game.CurrentLocation)), _game(game), _progresses(progresses), _event(event) {}

void EventGoalRunner::Initialize() {
    for (const auto& [row, state] : Items)
        _progresses.BindGoalProgress(state, _progresses.PlayerGoalProgress(state->CropName, *row->Goal));
    // The debounce drops a false that turns true again within that short time. The ID of the farm
    // being left goes along with the move to the main farm.
    _game.Farm->Add(_event.CanPlayEvent.Debounce(0.1)
                        .Filter([](bool canPlay) { return !canPlay; })
                        .Subscribe([this](bool) {
                            _game.ChangeLocation(MainArguments::DEFAULT_ID, _game.CurrentLocation.ID());
                        }));
}

} // namespace Quorvel::Tillwick
