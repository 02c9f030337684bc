#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/ui/menus/Menu.h"

namespace Quorvel::Tillwick {

class EventRunner;
class GameSettings;
class PopupHost;
class UIState;

// Opens a popup about an event that has just opened. Its object is active as long as the event is new.
class ActivateNewEventPopup : public Kiln::Component {
public:
    void Init(const std::shared_ptr<EventRunner>& event) { _event = event; }
    static constexpr auto Injection = &ActivateNewEventPopup::Init;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::shared_ptr<EventRunner> _event;
    Kiln::Need<PopupHost> _popups{*this};
    Kiln::Need<const GameSettings> _settings{*this};
    Kiln::Need<UIState> _uiState{*this};
    Menu::Handle _popup;
    Kiln::Subscription _waiting;
};

} // namespace Quorvel::Tillwick
