#pragma once

#include <cstdint>

namespace Quorvel::Tillwick {

class PlayerData;

// Finds the level and experience that belong to a saved step of the tutorial. If the tables can't be read,
// the player gets little, but the save still loads.
class TutorialMigration {
public:
    // Returns the experience for leaving planting mode, for a player who closed the game right then.
    static float ExitPlantingModeXp();
    // Returns the level for a save that only has the tutorial's step.
    static std::int32_t LevelForStep(const PlayerData& player);
    // Sets the experience for such a save to what the completed steps pay.
    static void RebuildExperience(PlayerData& player);
};

} // namespace Quorvel::Tillwick
