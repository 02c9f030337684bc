#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GameService;

// A place, such as a sack on a cart. While it is visible, the seeds of a harvest fly from it to their
// counter.
class HarvestSlerpManager : public Kiln::Component {
public:
    void OnStart() override;

private:
    Kiln::Need<const GameService> _game{*this};
};

} // namespace Quorvel::Tillwick
