#pragma once

#include <cstdint>

namespace Quorvel {
enum class AdPlacement;
}

namespace Quorvel::Tillwick {

class Farm;

// Watches the ad that has begun, if one has.
void WatchAd(Farm& farm);

// The habit of watching every ad that brings something.
class AdFan {
public:
    void operator()(Farm& farm);

private:
    void WatchForCrops(Farm& farm);
    static void WatchForBird(Farm& farm);
    static void WatchForTractor(Farm& farm);
    static void Watch(Farm& farm, AdPlacement placement);

    std::int64_t _lastLook = 0; // ticks
    std::int64_t _lastSun = 0;
};

} // namespace Quorvel::Tillwick
