#pragma once

#include "Instruments.h"

namespace Sounds {

// Both are seamless loops in G major.
Samples MakeFarmMusic();  // calm, for hours of play: repeats after nearly three minutes
Samples MakeHurryMusic(); // for half a minute of busy fingers

} // namespace Sounds
