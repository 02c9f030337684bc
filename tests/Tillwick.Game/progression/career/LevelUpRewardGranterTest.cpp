#include "Tillwick.Game/progression/career/LevelUpRewardGranter.h"

#include "Tillwick.Game/farm/FarmTest.h"

namespace Quorvel::Tillwick {

class LevelUpRewardGranterTest : public FarmTest {
protected:
    LevelUpRewardGranterTest() {
        tables.Ship("career_rewards", "Item\tRewards\nA\nB\taddToGemsX1,unlockX1Xsilo\nC\taddToGemsX10\n"
                                      "D\taddToGemsX100,unlockX1Xsun\nE\taddToGemsX1000");
    }
    // Starts a farm with the player at this level, without any features.
    void Start(int level, const std::string& location = MainArguments::DEFAULT_ID) {
        farm.Restart(location);
        Player().Level.Set(level);
        granter.emplace(Game(), farm.Get<RewardService>());
        granter->Initialize();
    }
    int Gems() const { return Player().Gems.Value().ToInt(); }

    std::optional<LevelUpRewardGranter> granter;
};

TEST_F(LevelUpRewardGranterTest, EachLevelPaysItsRowOnAnyFarm) {
    for (const std::string& location : {std::string(MainArguments::DEFAULT_ID), Island()}) {
        Start(1, location);
        Player().Gems.Set(0);
        for (const auto& [level, gems] :
             {std::pair(2, 1), {3, 11}, {4, 111}, {5, 1111}, {6, 1111}, {5, 1111}}) {
            Player().Level.Set(level);
            EXPECT_EQ(Gems(), gems) << level << " on " << location;
        }
        EXPECT_TRUE(Player().Features->Silo.Value());
    }
}

TEST_F(LevelUpRewardGranterTest, AFarmStartsWithTheFeaturesOfReachedLevels) {
    Start(3);
    EXPECT_TRUE(Player().Features->Silo.Value());
    EXPECT_FALSE(Player().Features->Sun.Value());
    EXPECT_EQ(Gems(), 0);
    Player().Level.Set(5);
    EXPECT_TRUE(Player().Features->Sun.Value());
    EXPECT_EQ(Gems(), 1000);
}

} // namespace Quorvel::Tillwick
