#pragma once

#include "Kiln/objects/Curve.h"
#include "Kiln/objects/Event.h"
#include "Kiln/objects/SceneObject.h"

#include <cstdint>

namespace Quorvel {

// Makes the button on the same object repeat, faster and faster, while it is held.
class ButtonHold : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    Kiln::Curve Curve = Kiln::Curve::Linear(0, 2, 1, 100); // repetitions per second by seconds held
    Kiln::Event<std::int64_t> OnHold;                      // with the number of repetitions
};

} // namespace Quorvel
