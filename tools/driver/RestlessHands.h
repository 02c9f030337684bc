#pragma once

#include "Hands.h"
#include "Kiln/base/Random.h"

#include <optional>
#include <string>

namespace Driver {

// Touches anything visible at random, as a child does, and checks that the game copes with it.
class RestlessHands : public Hands {
public:
    using Hands::Hands;

    // Taps and swipes this many times at random, and prints it all as a script. Throws if something opens by
    // itself over what the player is doing, if a number is invalid, or if nothing leads back to the farm.
    // Returns false if the game has quit.
    bool Fidget(int seed, int count);

private:
    // One random action, mostly a tap.
    void Fidget(Kiln::Random& chance);
    // A reachable object, and where a finger touches it.
    struct Target {
        std::string path;
        Kiln::Vector2 place;
    };
    std::optional<Target> PickTarget(Kiln::Random& chance);
    // Throws if something opens by itself over what the player is doing.
    void WaitUndisturbed(double seconds);
    // Throws if a visible text contains an invalid number, such as NaN.
    void CheckNumbers();
    // Goes to the bare farm. Returns false if the game quits first.
    bool GoHome(Kiln::Random& chance);
};

} // namespace Driver
