#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

// Sends true one frame after the game has come back from the background.
class ApplicationResumeSignal {
public:
    ApplicationResumeSignal() : ApplicationResumeSignal(WhenApplicationResumed()) {}
    explicit ApplicationResumeSignal(Kiln::Stream<bool> resumed) : Resumed(std::move(resumed)) {}

    static Kiln::Stream<bool> WhenApplicationResumed();

    const Kiln::Stream<bool> Resumed;
};

} // namespace Quorvel::Tillwick
