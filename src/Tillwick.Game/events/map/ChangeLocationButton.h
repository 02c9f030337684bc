#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GameService;

// Takes the player to another farm. After a tap, the button is disabled until it is shown again.
class ChangeLocationButton : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnEnabled() override;

    void SetCurrentEvent(const std::string& eventId);

private:
    Kiln::Need<GameService> _game{*this};
};

} // namespace Quorvel::Tillwick
