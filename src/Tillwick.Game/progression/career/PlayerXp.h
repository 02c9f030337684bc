#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/progression/career/PlayerXpLevel.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class PlayerData;

// The player's level and the way to the next one. Reaching the experience does not raise the level; the
// player claims it.
class PlayerXp {
public:
    static constexpr std::int32_t highestLevel = 130;

    static void Describe(Kiln::ClassInfo& info);
    PlayerXp(const PlayerData& player, std::vector<PlayerXpLevel> levels);
    PlayerXp(const PlayerXp&) = delete; // its streams look into its levels

    const std::vector<PlayerXpLevel> levels;
    const Kiln::ReadOnlyProperty<std::int32_t> PlayerLevel;
    const Kiln::ReadOnlyProperty<PlayerXpLevel> CurrentLevel;
    const Kiln::ReadOnlyProperty<PlayerXpLevel> NextLevel;
    const Kiln::Stream<float> LevelProgress; // 1 and more: the next level can be claimed
    Kiln::Stream<float> LevelsGone() const;  // those claimed, and the share of the way to the next one
    const Kiln::ReadOnlyProperty<bool> CanUpgrade;
    const Kiln::ReadOnlyProperty<bool> IsMaxLevel;

private:
    // The row of the level that lies so many above the player's; the last one at the end.
    PlayerXpLevel Row(std::int32_t level, std::int32_t above) const;
};

} // namespace Quorvel::Tillwick
