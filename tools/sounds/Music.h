#pragma once

#include "Instruments.h"

namespace Sounds {

// Both are seamless loops in G major.
Samples MakeFarmMusic();  // calm, for hours: nearly three minutes until it comes again
Samples MakeHurryMusic(); // for half a minute of busy fingers

} // namespace Sounds
