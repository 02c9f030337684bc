#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class EventRunner;
class GameSettings;
class PopupHost;

// Tells of an event that has just opened. Its object is active as long as that is news.
class ActivateNewEventPopup : public Kiln::Component {
public:
    void Init(const std::shared_ptr<EventRunner>& event) { _event = event; }
    static constexpr auto Injection = &ActivateNewEventPopup::Init;
    void OnEnabled() override;
    void OnDisabled() override { _waiting.End(); }

private:
    std::shared_ptr<EventRunner> _event;
    Kiln::Need<PopupHost> _popups{*this};
    Kiln::Need<const GameSettings> _settings{*this};
    Kiln::Subscription _waiting;
};

} // namespace Quorvel::Tillwick
