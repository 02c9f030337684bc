#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/progression/career/PlayerXpLevel.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class PlayerData;

// The player's level and the progress to the next one. Enough experience doesn't raise the level by itself:
// the player claims it.
class PlayerXp {
public:
    static constexpr std::int32_t highestLevel = 130;

    static void Describe(Kiln::ClassInfo& info);
    PlayerXp(const PlayerData& player, std::vector<PlayerXpLevel> levels);
    PlayerXp(const PlayerXp&) = delete; // its streams capture this

    // The experience as players see it. Cut off, because rounded up it might show a level that isn't reached.
    static std::int64_t Shown(float experience) { return static_cast<std::int64_t>(experience); }

    const std::vector<PlayerXpLevel> levels;
    const Kiln::ReadOnlyProperty<std::int32_t> PlayerLevel;
    const Kiln::ReadOnlyProperty<PlayerXpLevel> CurrentLevel;
    const Kiln::ReadOnlyProperty<PlayerXpLevel> NextLevel;
    const Kiln::Stream<float> LevelProgress;  // progress to the next level; 1 or more once it is reached
    Kiln::Stream<float> LevelsGained() const; // 2.5 halfway from level 3 to level 4
    const Kiln::ReadOnlyProperty<bool> CanUpgrade;
    const Kiln::ReadOnlyProperty<bool> IsMaxLevel;

private:
    // Returns the row that is `above` rows after the level's own, or the last row if there are fewer.
    PlayerXpLevel Row(std::int32_t level, std::int32_t above) const;
};

} // namespace Quorvel::Tillwick
