#pragma once

#include "Instruments.h"

#include <string>

namespace Sounds {

struct Effect {
    std::string name;
    double loudness; // in dB, as a phone plays it
    Samples samples;
};

// Makes everything that isn't music. The notes are in the key of the music, G major.
std::vector<Effect> MakeEffects();

} // namespace Sounds
