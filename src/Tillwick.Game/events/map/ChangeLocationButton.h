#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GameService;

// Lets a button take the player to another farm, once for each time that it is shown.
class ChangeLocationButton : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnEnabled() override;

    void SetCurrentEvent(const std::string& eventId);

private:
    Kiln::Need<GameService> _game{*this};
};

} // namespace Quorvel::Tillwick
