#pragma once

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Random.h"
#include "Kiln/canvas/Camera.h"
#include "Kiln/motion/Animator.h"
#include "Kiln/objects/Curve.h"

#include <functional>
#include <string>

namespace Quorvel {

// How long a particle flies and what happens when it arrives.
struct SlerpFlight {
    float time = 15.5F;                    // in seconds
    Kiln::Ref<Kiln::Animator> hitAnimator; // gets the trigger on arrival
    std::string trigger;
    bool pooled = false; // hidden on arrival instead of destroyed
    std::function<void()> hitAction;
};

// A small picture that flies to a counter, such as a coin. Half of them fly straight and half in an arc
// around the origin of the world: the further away the user interface lies in depth, the flatter the arc.
class SlerpParticle : public Kiln::Component {
public:
    enum class MoveType { lerp, slerp };

    static void Describe(Kiln::ClassInfo& info);
    void OnFrame() override;

    // Starts the flight near the first point.
    void SetupParticle(Kiln::Vector3 from, Kiln::Vector3 to, SlerpFlight flight);
    // The same, but flies at the depth of the end point. With a camera, "from" is a point of the world, and
    // the flight starts where the main camera shows it.
    void SlerpParticlesToUI(Kiln::Vector3 from, Kiln::Vector3 to, SlerpFlight flight);
    void SlerpParticlesToUI(Kiln::Vector3 from, Kiln::Vector3 to, SlerpFlight flight,
                            const Kiln::Camera& uiCamera);
    // Both points are places in the world as the main camera sees them.
    void SlerpParticlesToWorld(Kiln::Vector3 from, Kiln::Vector3 to, SlerpFlight flight,
                               const Kiln::Camera& uiCamera);

    template <class E> static E GetRandomEnum() {
        return Kiln::Random::Shared().PickFrom(Kiln::EnumValues<E>());
    }

    Kiln::Curve ParticleToHUDCurve =
        Kiln::Curve::Linear(0, 0, 1, 1); // share of the way, by share of the time
    float RandomOffsetRadius = 0.3F;     // around the start

private:
    void Arrive();

    SlerpFlight _flight;
    Kiln::Vector3 m_movefrom;
    Kiln::Vector3 m_moveto;
    double m_startTime = 0;
    MoveType moveType = MoveType::lerp;
};

} // namespace Quorvel
