#pragma once

#include "Kiln/objects/SceneObject.h"

#include <cstdint>

namespace Quorvel::Tillwick {

class PlayerData;

// A mark on the way to the rainbow, shown once its number of goals has been claimed.
class MegaRewardStepManager : public Kiln::Component {
public:
    void Setup(std::int32_t step);

private:
    Kiln::Need<const PlayerData> _player{*this};
};

} // namespace Quorvel::Tillwick
