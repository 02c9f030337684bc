#pragma once

#include "Kiln/base/TimeSpan.h"

#include <string>

namespace Quorvel::Tillwick {

// What a message is about, by the names in its table.
enum class MessageType {
    // For who stays away for days: anything that waits, or a text for a certain day.
    generic,
    goldAmount,
    numberOfPlots,
    numberOfupgrades,
    harvestingSeeds,
    harvestingBonus,
    // For what happens meanwhile.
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

// What the device shows after a while if nobody plays.
struct Message {
    Kiln::TimeSpan Delay;
    MessageType Type;
    std::string Text;
};

} // namespace Quorvel::Tillwick
