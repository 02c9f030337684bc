#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GameService;

// Lets the button for planting call while the coins pay for all that some plot needs to its next milestone.
class PlantingCall : public Kiln::Component {
public:
    void Init(GameService& game) { _game = &game; }
    static constexpr auto Injection = &PlantingCall::Init;
    void OnEnabled() override { Look(); }
    void OnStart() override;

private:
    void Look();
    bool CanReachAMilestone() const;

    GameService* _game = nullptr;
};

} // namespace Quorvel::Tillwick
