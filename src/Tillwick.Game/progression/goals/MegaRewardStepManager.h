#pragma once

#include "Kiln/objects/SceneObject.h"

#include <cstdint>

namespace Quorvel::Tillwick {

class PlayerData;

// One of the marks on the way to the rainbow. It is there once so many goals were claimed.
class MegaRewardStepManager : public Kiln::Component {
public:
    void Setup(std::int32_t step);

private:
    Kiln::Need<const PlayerData> _player{*this};
};

} // namespace Quorvel::Tillwick
