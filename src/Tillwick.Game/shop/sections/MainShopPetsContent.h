#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GameService;

// Sells the pets that the player doesn't have yet, on the main farm.
class MainShopPetsContent : public Kiln::Component {
public:
    void OnCreated() override;

private:
    Kiln::Need<const GameService> _game{*this};
};

} // namespace Quorvel::Tillwick
