#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GameService;

// A place from which a harvest's seeds fly to their counter while it is visible, such as a sack on a cart.
class HarvestSlerpManager : public Kiln::Component {
public:
    void OnStart() override;

private:
    Kiln::Need<const GameService> _game{*this};
};

} // namespace Quorvel::Tillwick
