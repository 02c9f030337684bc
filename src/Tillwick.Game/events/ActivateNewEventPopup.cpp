#include "Tillwick.Game/events/ActivateNewEventPopup.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/events/ClaimMenu.h"
#include "Tillwick.Game/events/EventRunner.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<ActivateNewEventPopup> listed;

void ActivateNewEventPopup::OnEnabled() {
    _waiting = _popups->Ask(
        {.Name = "NewEvent",
         .QuietSeconds = _settings->NewEventAvailableDelaySeconds,
         .Menu = std::make_shared<EventRunnerMenu>(MenuId::NewEventAvailablePopup, MenuType::Popup, _event)});
}

} // namespace Quorvel::Tillwick
