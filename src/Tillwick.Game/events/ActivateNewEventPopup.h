#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class EventRunner;
class GameSettings;
class PopupHost;

// Tells of an event that has just opened. Its object is active as long as that is news.
class ActivateNewEventPopup : public Kiln::Component {
public:
    void Init(const std::shared_ptr<EventRunner>& event, PopupHost& popups, const GameSettings& settings);
    static constexpr auto Injection = &ActivateNewEventPopup::Init;
    void OnEnabled() override;
    void OnDisabled() override { _waiting.End(); }

private:
    std::shared_ptr<EventRunner> _event;
    PopupHost* _popups = nullptr;
    const GameSettings* _settings = nullptr;
    Kiln::Subscription _waiting;
};

} // namespace Quorvel::Tillwick
