#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

// Plays a sound for taps on controls that shrink under the finger. Controls with a SoundSource have their own
// sound.
class TapSound : public Kiln::Component {
public:
    void OnStart() override;
};

} // namespace Quorvel::Tillwick
