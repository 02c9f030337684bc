#pragma once

#include "Kiln/canvas/Graphic.h"
#include "Kiln/canvas/Picture.h"
#include "Kiln/objects/Curve.h"
#include "Kiln/streams/Property.h"

#include <functional>
#include <vector>

namespace Kiln {

// Emits copies of a picture that fly and fade: dust, sparks, coins. They come in bursts or at a steady rate,
// and move with their object. With none in the air and a rate of 0, it costs nothing.
//
// Each particle gets a random value from a range such as Life. In files, one number stands for both ends.
class Particles : public Graphic {
public:
    static void Describe(ClassInfo& info);
    void OnEnabled() override;
    void OnDisabled() override;
    void Draw(Painter& painter) const override;
    bool IsHit(Vector2) override { return false; }

    // Emits this many particles at once.
    void Burst(int count);
    // Emits this many particles a second, until the rate is set to 0.
    void SetRate(float rate);
    std::size_t CountInAir() const { return _particles.size(); }
    // Sends how many particles have ended, in each frame in which some have.
    Stream<int> Ended() const { return _ended; }
    // If set, returns where to draw a particle. The parameters are its regular place, in the object's
    // coordinates, and the share of its life that has passed.
    std::function<Vector2(Vector2 place, float share)> Bend;

    Kiln::Picture Picture;
    Vector2 Life{0.5F, 0.5F};                      // range in seconds
    Vector2 Size{50, 50};                          // range of widths in units
    Curve Growth = Curve::Linear(0, 1, 1, 1);      // factor of the size over a particle's life
    std::vector<Colour> Colours{{}, {1, 1, 1, 0}}; // colours that a particle passes through in its life
    Vector2 Area;                                  // particles start in a rectangle of this size
    Vector2 Speed{200, 200};                       // range in units a second
    float Direction = 90;                          // in degrees; 90 is up
    float Spread = 360;                            // angle over which directions vary, half to each side
    float Drag = 0;                                // higher values slow particles down sooner
    float Gravity = 0;                             // downward acceleration, in units per second squared
    Vector2 Spin;                                  // range in degrees a second, from a random first angle
    bool Idle = false; // its motion is an IdleMotion, drawn less often while nothing else happens

private:
    struct Particle {
        double bornAt;
        float life;
        float size;
        Vector2 start;
        Vector2 velocity;
        float angle;
        float spin;
    };

    void Throw();
    void Follow();
    void MoveOn();
    void DrawParticle(Painter& painter, const Particle& particle, Vector2 shape) const;

    float _rate = 0;
    float _due = 0; // particles to emit; the fraction waits for the next frame
    std::vector<Particle> _particles;
    const Subject<int> _ended;
    Subscription _frames;
};

} // namespace Kiln
