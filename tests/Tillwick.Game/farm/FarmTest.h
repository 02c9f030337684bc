#pragma once

#include "Tillwick.Game/boot/CleanLog.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/FarmScene.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// A running farm of two plots: carrots take 3 seconds and bring 4 coins, cows take 6 and bring 20. Both have
// milestones at 10 and 25 stacks.
class FarmTest : public testing::Test {
    class Tables : public SaveTables {
    public:
        Tables() {
            Ship("milestones", "Stacks\t1\t2\n10\tprofitX2\tprofitX2\n25\tcutTimeX0.5\tprofitX3");
            Ship("ingredients", "Id\tUnlock\tStack\tGrowth\tProfit\tSeconds\n"
                                "1\t0\t10\t1.15\t4\t3\n2\t60\t50\t1\t20\t6");
            Ship("career_rewards", "Item\tRewards\n");
            Ship("siloUpgrades", "Level\tLook\tGems\tMinutes\n2\t1\t10\t40\n3\t1\t15\t50\n4\t2\t20\t60");
        }
    };

protected:
    static GameSettings TwoPlots() {
        GameSettings settings;
        settings.PlotAmount = 2;
        return settings;
    }
    GameService& Game() const { return farm.Game(); }
    PlayerData& Player() const { return Game().Player; }
    double Coins() const { return Game().CurrentLocation.Money.Value().ToDouble(); }
    void SetCoins(BigDouble coins) const { Game().CurrentLocation.Money.Set(coins); }
    void Save() { farm.saves->saveLoad.Save(Player(), "test"); }
    std::string Island() const { return farm.saves->events->front()->ID; } // id of an event's farm
    Purchases& Shop() const { return farm.Get<Purchases>(); }
    RewardGiven Give(const Reward& reward, IncomeType from = IncomeType::Gift) const {
        return farm.Get<RewardService>().GiveReward(reward, from);
    }

    CleanLog log;
    const Tables tables;
    FarmScene farm{tables.settings, TwoPlots()};
};

} // namespace Quorvel::Tillwick
