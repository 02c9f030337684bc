/*
 * Derives all that the game shows about the player's level from two saved values, the level and
 * the experience, and from the table of levels. Row finds the table rows for the current and the
 * next level, and the streams recompute from them whenever either value changes. Nothing here
 * writes the level: CanUpgrade just tells that the next one can be claimed.
 */
#include "Tillwick.Game/progression/career/PlayerXp.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>

namespace Quorvel::Tillwick {

namespace {

const Kiln::Listed<PlayerXp> listed;

// At the last level, both rows are the same, and the bar stays full.
float Progress(float experience, const PlayerXpLevel& current, const PlayerXpLevel& next) {
    // Also keeps the division below from having a zero divisor when two neighbouring rows begin at
    // the same experience.
    if (next.level == current.level) return 1;
    // Between rows at 100 and 300, 150 experience gives 0.25. Experience goes on growing while a
    // level is unclaimed, so 350 gives 1.25.
    return (experience - static_cast<float>(current.level)) / static_cast<float>(next.level - current.level);
}

} // namespace

void PlayerXp::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<PlayerXp>(info)
        .Member("PlayerLevel", &PlayerXp::PlayerLevel)
        .Member("CurrentLevel", &PlayerXp::CurrentLevel)
        .Member("NextLevel", &PlayerXp::NextLevel)
        .Member("LevelProgress", &PlayerXp::LevelProgress)
        .Member("CanUpgrade", &PlayerXp::CanUpgrade)
        .Member("IsMaxLevel", &PlayerXp::IsMaxLevel);
}

// The streams read levels through Row, so that member must stay declared before them. The table
// needs at least one row, or Row has nothing to return.
PlayerXp::PlayerXp(const PlayerData& player, std::vector<PlayerXpLevel> rows)
    : levels(std::move(rows)), PlayerLevel(player.Level),
      CurrentLevel(PlayerLevel.Map([this](std::int32_t level) { return Row(level, 0); }).ToProperty()),
      NextLevel(PlayerLevel.Map([this](std::int32_t level) { return Row(level, 1); }).ToProperty()),
      LevelProgress(CombineLatest(player.Experience, PlayerLevel,
                                  [this](float experience, std::int32_t level) {
                                      return Progress(experience, Row(level, 0), Row(level, 1));
                                  })),
      // The table may end before highestLevel.
      CanUpgrade(CombineLatest(player.Experience, PlayerLevel,
                               [this](float experience, std::int32_t level) {
                                   const auto last =
                                       std::min(highestLevel, static_cast<std::int32_t>(levels.size()));
                                   // With 10 rows, level 9 can rise once the experience reaches
                                   // row 10, but level 10 can't. Without this check, Row would
                                   // repeat the last row, and its experience would already be
                                   // enough.
                                   return level < last &&
                                          experience >= static_cast<float>(Row(level, 1).level);
                               })
                     .ToProperty(false)),
      IsMaxLevel(
          PlayerLevel
              .Map([this](std::int32_t level) { return level >= static_cast<std::int32_t>(levels.size()); })
              .ToProperty()) {}

Kiln::Stream<float> PlayerXp::LevelsGained() const {
    return Kiln::CombineLatest(PlayerLevel, LevelProgress, [](std::int32_t level, float progress) {
        // The clamp holds an unclaimed level at its node: level 3 with a progress of 1.4 gives 3,
        // not 3.4.
        return static_cast<float>(level - 1) + std::clamp(progress, 0.0F, 1.0F);
    });
}

PlayerXpLevel PlayerXp::Row(std::int32_t level, std::int32_t above) const {
    const auto last = static_cast<std::int32_t>(levels.size()) - 1;
    // Level 3 with `above` 1 reads index 3, the row of level 4. In a table of 10 rows, level 10
    // with `above` 1 would be index 10 and is held at 9.
    return levels.at(static_cast<std::size_t>(std::clamp(level - 1 + above, 0, last)));
}

} // namespace Quorvel::Tillwick
