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

    Kiln::Property<bool> Chickadee{false};
    Kiln::Property<bool> Cloud{false};
    Kiln::Property<bool> DailyGoals{false};
    Kiln::Property<bool> DailyLoginRewards{false};
    Kiln::Property<bool> EarningsPerSecond{false};
    Kiln::Property<bool> FarmShop{false};
    Kiln::Property<bool> Gems{false};
    Kiln::Property<bool> Gifting{false};
    Kiln::Property<bool> Market{false};
    Kiln::Property<bool> MoreGames{false};
    Kiln::Property<bool> Planting{false};
    Kiln::Property<bool> PlotDiscState{false};
    Kiln::Property<bool> EventFarms{false};
    Kiln::Property<bool> Seeds{false};
    Kiln::Property<bool> ShoeBoxes{false};
    Kiln::Property<bool> Silo{false};
    Kiln::Property<bool> Sun{false};
    Kiln::Property<bool> Workshop{false};
    Kiln::Property<bool> XpHarvest{false};

    // In the order of the save. Missing and invalid ones are locked.
    void ListKeys(SaveKeys& keys);
};

} // namespace Quorvel::Tillwick
