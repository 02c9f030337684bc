#pragma once

#include <cstdint>

namespace Quorvel::Tillwick {

class PlayerData;

// What a saved step of the tutorial is worth, by the tables. Where these can't be read, the player gets
// little, but the save is read all the same.
class TutorialMigration {
public:
    // What finishing the planting still pays to a player who closed the game right then.
    static float ExitPlantingModeXp();
    // The level of a save that knows only the tutorial's step.
    static std::int32_t LevelForStep(const PlayerData& player);
    // Gives such a player the experience that the finished steps have paid.
    static void RebuildExperience(PlayerData& player);
};

} // namespace Quorvel::Tillwick
