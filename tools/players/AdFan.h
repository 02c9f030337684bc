#pragma once

#include <cstdint>

namespace Quorvel {
enum class AdPlacement;
}

namespace Quorvel::Tillwick {

class FarmScene;

// The habit of watching every ad that brings something.
class AdFan {
public:
    void operator()(FarmScene& farm);

private:
    void WatchForCrops(FarmScene& farm);
    static void WatchForBird(FarmScene& farm);
    static void WatchForTractor(FarmScene& farm);
    static void Watch(FarmScene& farm, AdPlacement placement);

    std::int64_t _lastLook = 0; // ticks
    std::int64_t _lastSun = 0;
};

} // namespace Quorvel::Tillwick
