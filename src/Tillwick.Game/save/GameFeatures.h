#pragma once

#include "Kiln/json/JSONObject.h"
#include "Kiln/streams/Property.h"

#include <memory>

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

// Which parts of the game the player has unlocked. All are closed at first; rewards open them for good.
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

    Kiln::JSONObject ToJson() const;
    // What is missing or unfit is closed.
    static std::shared_ptr<GameFeatures> FromJson(const Kiln::JSONObject& json);
};

} // namespace Quorvel::Tillwick
