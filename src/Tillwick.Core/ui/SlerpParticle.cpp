/*
 * Moves a particle from a start to an end point over a set time, then triggers its arrival. The
 * public starting methods convert their points step by step and all end in SetupParticle, which
 * stores the flight and activates the object. OnFrame then works out the position from the time
 * elapsed, and calls Arrive once the time is up.
 */
#include "Tillwick.Core/ui/SlerpParticle.h"

#include "Kiln/base/Log.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"

#include <algorithm>
#include <cmath>

namespace Quorvel {

static const Kiln::Listed<SlerpParticle> listed;

namespace {

using Kiln::Vector3;

// The point of the user interface in front of a point of the world.
Vector3 InFrontOf(Vector3 world, const Kiln::Camera& uiCamera) {
    // Goes through the viewport, which both cameras share: the main one turns the point into a
    // place on the screen, the other turns that into its own space. Without a main camera the
    // point stays as it is.
    const auto* main = Kiln::Camera::Main();
    return main ? uiCamera.ViewportToWorld(main->WorldToViewport(world)) : world;
}

// Turns from one point to the other around the origin, while the distance from it changes evenly.
Vector3 Slerp(Vector3 from, Vector3 to, float share) {
    const float fromLength = from.Length(), toLength = to.Length();
    // If a point is the origin, this is zero divided by zero. The test below is negated so that it
    // catches the resulting NaN too.
    const float cosine = (from.x * to.x + from.y * to.y + from.z * to.z) / (fromLength * toLength);
    // No angle to turn by if the points lie on a line with the origin: goes straight.
    if (!(std::abs(cosine) < 0.9999F)) return Mix(from, to, share);
    const float angle = std::acos(cosine);
    const Vector3 direction =
        from * (std::sin((1 - share) * angle) / fromLength) + to * (std::sin(share * angle) / toLength);
    // The direction has the length sin(angle), so dividing by that leaves just the mixed length.
    // Halfway from (1, 0, 0) to (0, 3, 0), the direction is (0.71, 0.71, 0) and the length 2,
    // which gives about (1.41, 1.41, 0).
    return direction * (Kiln::Mix(fromLength, toLength, share) / std::sin(angle));
}

} // namespace

void SlerpParticle::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SlerpParticle>(info)
        .Field("ParticleToHUDCurve", &SlerpParticle::ParticleToHUDCurve)
        .Field("RandomOffsetRadius", &SlerpParticle::RandomOffsetRadius);
}

// Sets everything that a reused particle may still hold from its last flight, including a newly
// drawn kind of path. Activation comes last, so the particle doesn't show up at its old place.
void SlerpParticle::SetupParticle(Vector3 from, Vector3 to, SlerpFlight flight) {
    // Scatters the start in x and y only, so the depth stays as given.
    const auto offset = Kiln::Random::Shared().InsideUnitCircle() * RandomOffsetRadius;
    m_movefrom = from + Vector3{offset.x, offset.y, 0};
    m_moveto = to;
    _flight = std::move(flight);
    Object().transform.SetPosition(m_movefrom);
    m_startTime = Kiln::Engine::Current().clock.Time();
    moveType = GetRandomEnum<MoveType>();
    Object().SetActive(true);
}

void SlerpParticle::SlerpParticlesToUI(Vector3 from, Vector3 to, SlerpFlight flight) {
    SetupParticle({from.x, from.y, to.z}, to, std::move(flight));
}

void SlerpParticle::SlerpParticlesToUI(Vector3 from, Vector3 to, SlerpFlight flight,
                                       const Kiln::Camera& uiCamera) {
    SlerpParticlesToUI(InFrontOf(from, uiCamera), to, std::move(flight));
}

void SlerpParticle::SlerpParticlesToWorld(Vector3 from, Vector3 to, SlerpFlight flight,
                                          const Kiln::Camera& uiCamera) {
    Vector3 end = InFrontOf(to, uiCamera);
    // The flight runs at the depth of its end point, so this sets the depth of the start as well.
    end.z = uiCamera.Object().transform.Position().z;
    SlerpParticlesToUI(from, end, std::move(flight), uiCamera);
}

void SlerpParticle::OnFrame() {
    // Subtracts in double and narrows only the small difference, which keeps it exact when the
    // clock has run for long.
    const auto elapsed = static_cast<float>(Kiln::Engine::Current().clock.Time() - m_startTime);
    // A flight time of zero or less counts as over, so the particle arrives in its first frame and
    // nothing is divided by zero.
    const float time = _flight.time > 0 ? elapsed / _flight.time : 1;
    // The curve may leave the range and the last frame usually overshoots: 0.52 of 0.5 seconds
    // gives a time of 1.04. Clamping keeps the particle between its two points.
    const float share = std::clamp(ParticleToHUDCurve.At(time), 0.0F, 1.0F);
    Object().transform.SetPosition(moveType == MoveType::lerp ? Mix(m_movefrom, m_moveto, share)
                                                              : Slerp(m_movefrom, m_moveto, share));
    // Goes by the time and not by the share, so a curve that reaches 1 early doesn't end the
    // flight.
    if (time >= 1) Arrive();
}

void SlerpParticle::Arrive() {
    if (_flight.hitAnimator && _flight.hitAnimator->IsActive())
        _flight.hitAnimator->SetTrigger(_flight.trigger);
    // Runs while the particle is still active; hiding or destroying it comes afterwards.
    if (_flight.hitAction) Kiln::RunSafely("the arrival of a particle", _flight.hitAction);
    if (_flight.pooled) {
        Object().SetActive(false);
    } else {
        Object().Destroy();
    }
}

} // namespace Quorvel
