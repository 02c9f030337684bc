/*
 * Checks when AutoSaver writes and which reason it gives. Changes to the farm or player, input and
 * ads reach the saver through the objects it was built with, while Play and Frame move the
 * engine's time on. The nested Saves records each attempt in calls as a reason and a second, so
 * the tests compare whole timelines such as a save at 70 followed by one at 100.
 */
#include "Tillwick.Game/save/AutoSaver.h"

#include "Kiln/TestEngine.h"
#include "Tillwick.Core/data/PassThroughtEncryptor.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/FarmScene.h"
#include "Tillwick.Game/save/NoSaves.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/SaveServices.h"

namespace Quorvel::Tillwick {

class AutoSaverTest : public Kiln::EngineTest {
protected:
    // The card and the plot are there before Initialize, so that filling the farm isn't taken for
    // a change and their own properties can be followed. Setting LastSaved makes the intervals
    // start at second 0.
    AutoSaverTest() {
        player.CardDatas.Add(std::make_shared<CardData>());
        farm.FarmState.Set("Carrots", std::make_shared<PlotState>());
        player.LastSaved.Set(clock.NowTicks());
        saver.Initialize();
    }

    // Records the reason of each save, and the second in which it was written.
    struct Saves : NoSaves {
        explicit Saves(AutoSaverTest& test) : test(test) {}
        void Save(BaseData& player, const std::string& reason) override {
            player.LastSaved.Set(test.clock.NowTicks());
            // Rounded, because frames needn't end exactly on a full second.
            test.calls.push_back(reason + " " + std::to_string(std::lround(test.engine.clock.Time())));
        }
        // A failed attempt is recorded too, and unlike in NoSaves the given change isn't run.
        bool SaveAsOne(BaseData& player, const std::string& reason, const std::function<void()>&) override {
            Save(player, reason);
            return !isDiskFull;
        }
        bool IsOnDisk() const override { return !isDiskFull; }
        bool isDiskFull = false;
        AutoSaverTest& test;
    };

    const TestTables tables;
    const PassThroughtEncryptor encryptor;
    UnbiasedTimeService clock{encryptor};
    Saves saveLoad{*this};
    PlayerData player{clock.NowTicks()};
    EventState farm{EventConfig::MAIN_CONFIG()};
    Kiln::Input input{nullptr};
    const TestAds ads;
    // Declared last, because it is built from the members above and has to be destroyed before
    // them.
    AutoSaver saver{farm, player, saveLoad, clock, input, ads};
};

TEST_F(AutoSaverTest, AChangeIsSavedAtOnceOrWithOthersWithin30Seconds) {
    Play(70); // nothing happens
    farm.Money.Set(1);
    Frame();
    EXPECT_EQ(calls, std::vector<std::string>{"auto_reward_coins 70"});
    Play(5);
    farm.Money.Set(2);
    player.Level.Set(2);
    // The last save was at 70, so both changes wait until 100 and share one save, named after the
    // level, which changed last.
    Play(60);
    EXPECT_EQ(calls, (std::vector<std::string>{"auto_reward_coins 70", "auto_reward_level 100"}));
}

TEST_F(AutoSaverTest, PartsOfAChangeAreSavedTogether) {
    Play(31);
    const auto item = std::make_shared<UpgradeItem>("player_1", BigDouble(1), Booster());
    farm.Money.Set(0); // pays for the upgrade
    // Even though 31 seconds have passed, nothing is written before the next frame. Otherwise a
    // save could hold the payment without the upgrade.
    EXPECT_TRUE(calls.empty());
    farm.CashUpgradeItems.Add(item);
    Frame();
    EXPECT_EQ(calls, std::vector<std::string>{"auto_upgrades_cash 31"});
}

TEST_F(AutoSaverTest, TheRewardOfAnAdIsSavedAtOnce) {
    Play(5);
    // Only 5 seconds after the last save, a change of coins alone would have to wait.
    ads.earned.Publish(AdPlacement::silo);
    farm.Money.Set(9);
    Frame();
    EXPECT_EQ(calls, std::vector<std::string>{"auto_reward_coins 5"});
}

TEST_F(AutoSaverTest, EachChangeHasAName) {
    const auto item = std::make_shared<UpgradeItem>("player_1", BigDouble(1), Booster());
    const std::pair<std::string, std::function<void()>> changes[] = {
        {"upgrades_gems", [&] { player.Gems.Set(3); }},
        {"upgrades_cash", [&] { farm.CashUpgradeItems.Add(item); }},
        {"upgrades_seed", [&] { farm.SeedUpgradeItems.Add(item); }},
        {"plot_stack", [&] { (*farm.FarmState.Find("Carrots"))->ProductionAmount.Set(2); }},
        {"gacha_level", [&] { player.CardDatas[0]->CardLevels.Set(CardLevel::Bronze); }},
        {"gacha_unlocked", [&] { player.CardDatas[0]->UnlockedPieces.Add(1); }},
        {"reward_xp", [&] { player.Experience.Set(5); }},
        {"reward_daily_login", [&] { player.DailyLoginStep.Set(1); }},
        {"reward_shoebox", [&] { player.LifetimeShoeboxes.Set(1); }},
    };
    for (const auto& [name, change] : changes) {
        calls.clear();
        change();
        // Slightly more than the interval, so that each change gets its own save before the next
        // one is made.
        Play(30.1);
        ASSERT_EQ(calls.size(), 1U) << name;
        // The space after the name keeps a longer name with the same beginning from passing.
        EXPECT_TRUE(calls[0].starts_with("auto_" + name + " ")) << calls[0];
    }
}

TEST_F(AutoSaverTest, WhateverThePlayerDidIsSavedWithin30Seconds) {
    Play(40);
    input.Used.Publish(true);
    // The input at 40 is saved at 60, and the time up to 100 brings no second save.
    Play(60);
    EXPECT_EQ(calls, std::vector<std::string>{"auto_input 60"});
}

TEST_F(AutoSaverTest, AChangeThatCouldNotBeWrittenIsSavedLater) {
    saveLoad.isDiskFull = true;
    farm.Money.Set(1);
    Play(31);
    saveLoad.isDiskFull = false;
    // The attempt at 30 fails and is repeated at 60. Once that succeeds, nothing more is written
    // up to 121.
    Play(90);
    EXPECT_EQ(calls, (std::vector<std::string>{"auto_reward_coins 30", "auto_reward_coins 60"}));
}

TEST_F(AutoSaverTest, TheNextFarmSavesWhatAFullDiskPrevented) {
    saver.Dispose();
    saveLoad.isDiskFull = true;
    AutoSaver next{farm, player, saveLoad, clock, input, ads};
    // The disk is full only while the new saver starts, which is enough to make it save at 30
    // without a change.
    next.Initialize();
    saveLoad.isDiskFull = false;
    Play(90);
    EXPECT_EQ(calls, std::vector<std::string>{"auto_disk_full 30"});
}

TEST_F(AutoSaverTest, AFarmThatIsGoneIsNotSaved) {
    farm.Money.Set(1);
    // Disposed before a frame has passed, so the first change is still waiting and has to be
    // dropped as well.
    saver.Dispose();
    farm.Money.Set(2);
    Play(61);
    EXPECT_TRUE(calls.empty());
}

} // namespace Quorvel::Tillwick
