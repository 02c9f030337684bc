/*
 * Throws copies of a picture with random values and draws them from their age. A particle is not
 * changed after its start: DrawParticle computes its place, size and colour from the time since
 * bornAt. Meanwhile a subscription to the frames runs MoveOn, which emits at the set rate, removes
 * ended particles and asks for redraws. Burst, SetRate and OnEnabled start it through Follow, and
 * it ends itself when nothing is left to do.
 */
#include "Kiln/canvas/Particles.h"

#include "Kiln/base/Random.h"
#include "Kiln/canvas/drawing/Painter.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/engine/Redraw.h"
#include "Kiln/objects/Class.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <optional>

namespace Kiln {

static const Listed<Particles> listed;

namespace {

float OneOf(Vector2 range) { return Random::ForEffects().Between(range.x, range.y); }

const Clock& GameClock() { return Engine::Current().clock; }

} // namespace

void Particles::Describe(ClassInfo& info) {
    Class<Particles>(info)
        .Base<Graphic>()
        .Field("Picture", &Particles::Picture)
        .Field("Life", &Particles::Life)
        .Field("Size", &Particles::Size)
        .Field("Growth", &Particles::Growth)
        .Field("Colours", &Particles::Colours)
        .Field("Area", &Particles::Area)
        .Field("Speed", &Particles::Speed)
        .Field("Direction", &Particles::Direction)
        .Field("Spread", &Particles::Spread)
        .Field("Drag", &Particles::Drag)
        .Field("Gravity", &Particles::Gravity)
        .Field("Spin", &Particles::Spin)
        .Field("Idle", &Particles::Idle)
        .Field("Rate", &Particles::_rate)
        .Operation("Burst", &Particles::Burst)
        .Operation("SetRate", &Particles::SetRate);
}

// Starts a rate that came from a file or was set while the object was inactive.
void Particles::OnEnabled() {
    if (_rate > 0) Follow();
}

// Particles in the air vanish here without being reported through Ended.
void Particles::OnDisabled() {
    _frames.End();
    _particles.clear();
    AskForRedraw();
}

// A burst on an inactive object is dropped, not postponed.
void Particles::Burst(int count) {
    if (!IsActive()) return;
    for (int i = 0; i < count; ++i)
        Throw();
    Follow();
}

// A rate of 0 lets the particles in the air finish; MoveOn ends the subscription after the last.
void Particles::SetRate(float rate) {
    _rate = rate;
    if (rate > 0 && IsActive()) Follow();
}

void Particles::Throw() {
    // With a Direction of 90 and a Spread of 60, angles lie between 60 and 120 degrees.
    const float angle = (Direction + Spread * OneOf({-0.5F, 0.5F})) * std::numbers::pi_v<float> / 180;
    const Vector2 start{Area.x * OneOf({-0.5F, 0.5F}), Area.y * OneOf({-0.5F, 0.5F})};
    const Vector2 velocity = Vector2{std::cos(angle), std::sin(angle)} * OneOf(Speed);
    // Without any spin the picture stays upright instead of getting a random first angle.
    const float turn = Spin == Vector2() ? 0 : OneOf({0, 360});
    _particles.push_back({GameClock().Time(), OneOf(Life), OneOf(Size), start, velocity, turn, OneOf(Spin)});
}

// Runs MoveOn in each frame, until there is nothing left to move or emit.
void Particles::Follow() {
    AskForRedraw();
    // Repeated bursts must not subscribe twice, or MoveOn would emit twice a frame.
    if (_frames.Ended()) _frames = EveryFrame().Subscribe([this](std::int64_t) { MoveOn(); });
}

void Particles::MoveOn() {
    std::optional<IdleMotion> idle;
    // Lives until the method returns, so that the redraw request below is made while it exists.
    if (Idle) idle.emplace();
    // A very long frame emits no more than can be alive at once.
    _due += _rate * std::min(static_cast<float>(GameClock().FrameSeconds()), Life.y);
    // A rate of 30 and a frame of 0.05 seconds make 1.5 due: one is thrown, and 0.5 waits.
    for (; _due >= 1; --_due)
        Throw();
    const auto ended = std::erase_if(_particles, [now = GameClock().Time()](const Particle& particle) {
        return now - particle.bornAt >= particle.life;
    });
    AskForRedraw();
    if (_particles.empty() && _rate <= 0) _frames.End();
    if (ended > 0) _ended.Publish(static_cast<int>(ended)); // last: a subscriber may destroy the object
}

void Particles::Draw(Painter& painter) const {
    const auto* info = _particles.empty() ? nullptr : painter.Find(Picture);
    if (!info) return;
    // Size gives widths, so the height follows from the picture: 100 by 50 gives a shape of 1 by
    // 0.5.
    const Vector2 shape{1, info->size.y / info->size.x};
    for (const Particle& particle : _particles)
        DrawParticle(painter, particle, shape);
}

void Particles::DrawParticle(Painter& painter, const Particle& particle, Vector2 shape) const {
    const auto age = static_cast<float>(GameClock().Time() - particle.bornAt);
    const float share = age / particle.life;
    // Written this way round so that it also stops the NaN of a particle with no life and no age.
    if (!(share < 1)) return;
    // Seconds of flight at full speed that cover the same way. With a Drag of 2 this never exceeds
    // 0.5, however old the particle gets; gravity is added without drag.
    const float way = Drag > 0 ? (1 - std::exp(-Drag * age)) / Drag : age;
    Vector2 place = particle.start + particle.velocity * way - Vector2{0, Gravity * age * age / 2};
    if (Bend) place = Bend(place, share);
    const Vector2 size = shape * (particle.size * Growth.At(share));
    // Turns the share into a position in the list: with three colours, 0.25 becomes 0.5, between
    // the first two.
    const Colour colour = MixOf(Colours, share * static_cast<float>(Colours.size() - 1)) * GetColour();
    painter.DrawTurned(Picture, place, size, particle.angle + particle.spin * age, colour);
}

} // namespace Kiln
