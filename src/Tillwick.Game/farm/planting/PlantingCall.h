#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GameService;

// Lets the button for planting call while the coins pay for all that some plot needs to its next milestone.
class PlantingCall : public Kiln::Component {
public:
    void OnEnabled() override { Look(); }
    void OnStart() override;

private:
    void Look();
    bool CanReachAMilestone() const;

    Kiln::Need<GameService> _game{*this};
};

} // namespace Quorvel::Tillwick
