#pragma once

#include "Kiln/streams/Property.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class SaveKeys;

// The parts of the game that the player has unlocked. All are locked at first, and rewards unlock them for
// good.
class GameFeatures {
public:
    static void Describe(Kiln::ClassInfo& info);

    GameFeatures() = default;
    GameFeatures(const GameFeatures&) = delete;
    GameFeatures& operator=(const GameFeatures&) = delete;

    const Kiln::Property<bool> Chickadee{false};
    const Kiln::Property<bool> Cloud{false};
    const Kiln::Property<bool> DailyGoals{false};
    const Kiln::Property<bool> DailyLoginRewards{false};
    const Kiln::Property<bool> EarningsPerSecond{false};
    const Kiln::Property<bool> FarmShop{false};
    const Kiln::Property<bool> Gems{false};
    const Kiln::Property<bool> Gifting{false};
    const Kiln::Property<bool> Market{false};
    const Kiln::Property<bool> MoreGames{false};
    const Kiln::Property<bool> Planting{false};
    const Kiln::Property<bool> PlotDiscState{false};
    const Kiln::Property<bool> EventFarms{false};
    const Kiln::Property<bool> Seeds{false};
    const Kiln::Property<bool> ShoeBoxes{false};
    const Kiln::Property<bool> Silo{false};
    const Kiln::Property<bool> Sun{false};
    const Kiln::Property<bool> Workshop{false};
    const Kiln::Property<bool> XpHarvest{false};

    // In the order of the save. Missing and invalid ones are locked.
    void ListKeys(SaveKeys& keys);
};

} // namespace Quorvel::Tillwick
