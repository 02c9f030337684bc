#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

class GameService;

// A place from which the seeds of a harvest fly to their counter, such as a sack on a cart, as long as it can
// be seen.
class HarvestSlerpManager : public Kiln::Component {
public:
    void OnStart() override;

private:
    Kiln::Need<const GameService> _game{*this};
};

} // namespace Quorvel::Tillwick
