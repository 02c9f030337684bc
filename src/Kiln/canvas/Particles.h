#pragma once

#include "Kiln/canvas/Graphic.h"
#include "Kiln/canvas/Picture.h"
#include "Kiln/objects/Curve.h"
#include "Kiln/streams/Property.h"

#include <functional>
#include <vector>

namespace Kiln {

// Throws copies of a picture that fly and fade by themselves: dust, sparks, coins. They come in bursts or, at
// a rate, in a stream, and move with their object. While none is in the air it costs nothing.
//
// Of a range, such as Life, each particle gets a value of its own; in files one number stands for both ends.
class Particles : public Graphic {
public:
    static void Describe(ClassInfo& info);
    void OnEnabled() override;
    void OnDisabled() override;
    void Draw(Painter& painter) const override;
    bool IsHit(Vector2) override { return false; }

    // Throws that many at once.
    void Burst(int count);
    // How many come in a second, until it is set to 0.
    void SetRate(float rate);
    std::size_t CountInAir() const { return _particles.size(); }
    // How many have come to the end of their life, in each frame in which some have.
    Stream<int> Ended() const { return _ended; }
    // Puts a particle elsewhere than its own flight has brought it, seen from the object, by the share of its
    // life that is gone.
    std::function<Vector2(Vector2 place, float share)> Bend;

    Kiln::Picture Picture;
    Vector2 Life{0.5F, 0.5F};                      // range of seconds
    Vector2 Size{50, 50};                          // range of widths
    Curve Growth = Curve::Linear(0, 1, 1, 1);      // times the size, over the share of the life
    std::vector<Colour> Colours{{}, {1, 1, 1, 0}}; // from the first to the last, over the life
    Vector2 Area;                                  // they start in a rectangle of this size
    Vector2 Speed{200, 200};                       // range of units a second
    float Direction = 90;                          // in degrees; 90 is up
    float Spread = 360;                            // up to half of it to either side
    float Drag = 0;                                // higher ones are slowed down sooner
    float Gravity = 0;                             // units a second, gained downwards in each second
    Vector2 Spin;                                  // range of degrees a second, from any angle on
    bool Idle = false; // they can wait for the next of the few frames that are drawn at rest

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
    float _due = 0; // of the stream; what is left of one waits for the next frame
    std::vector<Particle> _particles;
    const Subject<int> _ended;
    Subscription _frames;
};

} // namespace Kiln
