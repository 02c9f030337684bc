#pragma once

#include "Instruments.h"

#include <string>

namespace Sounds {

struct Effect {
    std::string name;
    double loudness; // in dB, as a phone plays it
    Samples samples;
};

// Everything that isn't music. Notes are of the same key as that: G major.
std::vector<Effect> MakeEffects();

} // namespace Sounds
