#pragma once

#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

// Lets every control that gives way under the finger be heard. Those with a sound source have a sound of
// their own.
class TapSound : public Kiln::Component {
public:
    void OnStart() override;
};

} // namespace Quorvel::Tillwick
