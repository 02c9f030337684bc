#include "Tillwick.Game/events/ActivateNewEventPopup.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/events/ClaimMenu.h"
#include "Tillwick.Game/events/EventRunner.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<ActivateNewEventPopup> listed;

void ActivateNewEventPopup::OnEnabled() {
    _popup = std::make_shared<EventRunnerMenu>(MenuId::NewEventAvailablePopup, MenuType::Popup, _event);
    _waiting = _popups->Ask(
        {.Name = "NewEvent", .QuietSeconds = _settings->NewEventAvailableDelaySeconds, .Menu = _popup});
}

// Closes the popup if the event has ended: the player may have left the game with it open.
void ActivateNewEventPopup::OnDisabled() {
    _waiting.End();
    if (_event->EventEnded.Value() && _uiState->MenuOpen.Value() == _popup)
        _uiState->MenuOpen.Set(Menu::None);
}

} // namespace Quorvel::Tillwick
