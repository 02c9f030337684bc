/*
 * Ties each goal of the current farm to the progress that counts towards it, then waits for the
 * moment to leave the farm. The goals are created in the constructor, so Initialize already has a
 * state to bind for each one.
 */
#include "Tillwick.Game/events/goals/EventGoalRunner.h"

#include "Kiln/base/Log.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/events/EventRunner.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/season/IHarvestManager.h"
#include "Tillwick.Game/progression/goals/PlayerGoalProgresses.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

// Items is declared before the references and so is initialised first. It must use the parameter
// game, since _game isn't bound yet.
EventGoalRunner::EventGoalRunner(GameService& game, const EventGoalItemsFactory& goals,
                                 const PlayerGoalProgresses& progresses, const EventRunner& event,
                                 const UIState& uiState)
    : Items(goals.Create(game.CurrentLocation)), _game(game), _progresses(progresses), _event(event),
      _uiState(uiState) {}

void EventGoalRunner::Initialize() {
    for (const auto& [row, state] : Items) // an unreadable goal must not stop the others
        Kiln::RunSafely("following the goal " + row->id, [&] {
            _progresses.BindGoalProgress(state, _progresses.PlayerGoalProgress(*state, *row->Goal));
        });
    const auto isDone = Kiln::CombineLatest(
        _event.CanPlayEvent, _uiState.MenuIdOpen, _game.HarvestManager->HarvestEventOnGoing(),
        [](bool canPlay, MenuId menu, bool harvests) {
            return !canPlay && menu != MenuId::ClaimEventRewardsFullScreen && !harvests;
        });
    // The inputs can change one after another, so the result must hold for 0.1 seconds before it
    // counts. First ends the subscription after one true, so the farm is left once.
    _game.Farm->Add(isDone.Distinct().Debounce(0.1).First(RXExt::IsTrue).Subscribe([this](bool) {
        _game.ChangeLocation(MainArguments::DEFAULT_ID, _game.CurrentLocation.ID());
    }));
}

} // namespace Quorvel::Tillwick
