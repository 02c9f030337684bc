#pragma once

#include "Kiln/base/TimeSpan.h"

#include <string>

namespace Quorvel::Tillwick {

// What a message is about. The table "localnotifications" uses these names.
enum class MessageType {
    // For players who stay away for days: what waits on the farm.
    generic,
    goldAmount,
    numberOfPlots,
    numberOfupgrades,
    harvestingSeeds,
    harvestingBonus,
    // About a single thing, such as rain. "force" is a text for a certain day.
    weather,
    bird,
    events,
    calendar,
    goals,
    market,
    bundle,
    plot,
    force,
    couponWaiting,
    couponEndsSoon,
};

// A message that the device shows after a while if nobody plays.
struct Message {
    Kiln::TimeSpan Delay;
    MessageType Type;
    std::string Text;
};

} // namespace Quorvel::Tillwick
