#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GameService;

// Animates the button for planting while the player can afford to bring some plot to its next milestone.
class PlantingCall : public Kiln::Component {
public:
    void OnEnabled() override { UpdateAnimation(); }
    void OnStart() override;

private:
    void UpdateAnimation();
    bool CanReachAMilestone() const;

    Kiln::Need<GameService> _game{*this};
};

} // namespace Quorvel::Tillwick
