#include "Kiln/engine/Engine.h"
#include "Kiln/engine/Redraw.h"
#include "Kiln/objects/Class.h"

namespace Quorvel {

namespace {

// Turns its object clockwise all the time, as rays behind a prize do.
class GenericRotation : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<GenericRotation>(info).Field("speed", &GenericRotation::speed);
    }
    void OnFrame() override {
        const Kiln::IdleMotion idle;
        auto& transform = Object().transform;
        const auto seconds = static_cast<float>(Kiln::Engine::Current().clock.FrameSeconds());
        transform.SetLocalRotation(transform.LocalRotation() - static_cast<float>(speed) * seconds);
    }

    int speed = 1; // degrees a second
};
const Kiln::Listed<GenericRotation> listed;

} // namespace

} // namespace Quorvel
