/*
 * Passes the ID of an event on to the game service as the new location, and guards the button on
 * the same object against repeated taps.
 */
#include "Tillwick.Game/events/map/ChangeLocationButton.h"

#include "Kiln/controls/Button.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/GameService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<ChangeLocationButton> listed;

void ChangeLocationButton::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ChangeLocationButton>(info).Operation("SetCurrentEvent",
                                                      &ChangeLocationButton::SetCurrentEvent);
}

void ChangeLocationButton::OnEnabled() { Get<Kiln::Button>()->SetInteractable(true); }

void ChangeLocationButton::SetCurrentEvent(const std::string& eventId) {
    // Disabled before the change starts, so that a second tap can't ask for another one.
    Get<Kiln::Button>()->SetInteractable(false);
    _game->ChangeLocation(eventId);
}

} // namespace Quorvel::Tillwick
