#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class EventRunner;
class GameSettings;
class MenuSlot;
class UIState;

// Tells of an event that has just opened, as soon as the player looks at nothing but the farm. Its object is
// active as long as that is news.
class ActivateNewEventPopup : public Kiln::Component {
public:
    void Init(const std::shared_ptr<EventRunner>& event, const UIState& uiState, const MenuSlot& menuSlot,
              const GameSettings& settings);
    static constexpr auto Injection = &ActivateNewEventPopup::Init;
    void OnEnabled() override;
    void OnDisabled() override { _waiting.End(); }

private:
    std::shared_ptr<EventRunner> _event;
    const UIState* _uiState = nullptr;
    const MenuSlot* _menuSlot = nullptr;
    const GameSettings* _settings = nullptr;
    Kiln::Subscription _waiting;
};

} // namespace Quorvel::Tillwick
