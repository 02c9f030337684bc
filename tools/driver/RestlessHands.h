#pragma once

#include "Hands.h"
#include "Kiln/base/Random.h"

#include <optional>
#include <string>

namespace Driver {

// Touch whatever is visible, as a child does, and look whether the game takes it well.
class RestlessHands : public Hands {
public:
    using Hands::Hands;

    // Taps and swipes so many times, by a seed, and prints it all as a script. Throws when something opens by
    // itself over what the player is about, when a number is none, and when nothing leads back to the farm.
    // False when the game has ended.
    bool Fidget(int seed, int count);

private:
    // One touch of whatever it may be.
    void Fidget(Kiln::Random& chance);
    // Something that a finger reaches, and where.
    struct Target {
        std::string path;
        Kiln::Vector2 place;
    };
    std::optional<Target> PickTarget(Kiln::Random& chance);
    // Throws when something opens by itself over what the player is about.
    void WaitUndisturbed(double seconds);
    // Throws when something visible says a number that is none.
    void CheckNumbers();
    // To the bare farm; false when the game has ended on the way.
    bool GoHome(Kiln::Random& chance);
};

} // namespace Driver
