#include "Tillwick.Game/progression/career/PlayerXp.h"

#include "Kiln/TestEngine.h"
#include "Tillwick.Game/config/TestTables.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

using PlayerXpTest = Kiln::EngineTest;

TEST_F(PlayerXpTest, LevelsAreClaimedOneByOneUpToTheLast) {
    PlayerData player(0);
    const PlayerXp xp(player, {{0, "Seedling"}, {100, "Gardener"}, {250, "Farmer"}});
    const auto progress = xp.LevelProgress.ToProperty(0);
    const std::tuple<int, float, float, bool> cases[] = {{1, 50, 0.5F, false},
                                                         {1, 250, 2.5F, true},
                                                         {2, 250, 1, true},
                                                         {3, 250, 1, false},
                                                         {3, 900, 1, false}};
    for (const auto& [level, experience, share, canUpgrade] : cases) {
        player.Level.Set(level);
        player.Experience.Set(experience);
        EXPECT_EQ(progress.Value(), share) << level << " with " << experience;
        EXPECT_EQ(xp.CanUpgrade.Value(), canUpgrade) << level << " with " << experience;
    }
    EXPECT_TRUE(xp.IsMaxLevel.Value());
}

TEST_F(PlayerXpTest, ALevelIsNeverOfferedTooEarly) {
    PlayerData player(0);
    const PlayerXp xp(player, {{0, "Seedling"}, {100, "Gardener"}, {250, "Farmer"}, {500, "Expert"}});
    std::vector<bool> offered;
    const auto watching = xp.CanUpgrade.Subscribe([&](bool canUpgrade) { offered.push_back(canUpgrade); });
    player.Experience.Set(300);
    for (const int level : {2, 3})
        player.Level.Set(level);
    EXPECT_EQ(offered, (std::vector{false, true, false}));
}

TEST_F(PlayerXpTest, AnEmptyTableIsReplacedByTheShippedOne) {
    const TestTables tables;
    tables.Ship("player_xp", "Experience\tTitle\n0\tSeedling\n");
    StringCache(tables.settings).Cache("Config/player_xp", "Experience\tTitle\n");
    EXPECT_EQ(PlayerXpLevel::parseLevels().size(), 1);
}

} // namespace Quorvel::Tillwick
