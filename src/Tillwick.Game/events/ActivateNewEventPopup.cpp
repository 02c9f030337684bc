#include "Tillwick.Game/events/ActivateNewEventPopup.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/events/ClaimMenu.h"
#include "Tillwick.Game/events/EventRunner.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/MenuSlot.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<ActivateNewEventPopup> listed;

void ActivateNewEventPopup::Init(const std::shared_ptr<EventRunner>& event, const UIState& uiState,
                                 const MenuSlot& menuSlot, const GameSettings& settings) {
    _event = event;
    _uiState = &uiState;
    _menuSlot = &menuSlot;
    _settings = &settings;
}

void ActivateNewEventPopup::OnEnabled() {
    _waiting = _menuSlot->IsMenuSlotFree.Debounce(_settings->NewEventAvailableDelaySeconds)
                   .First([](bool isFree) { return isFree; })
                   .Subscribe([this](bool) {
                       _uiState->MenuOpen.Set(std::make_shared<EventRunnerMenu>(
                           MenuId::NewEventAvailablePopup, MenuType::Popup, _event));
                   });
}

} // namespace Quorvel::Tillwick
