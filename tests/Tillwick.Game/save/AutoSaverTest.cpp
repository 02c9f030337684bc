#include "Tillwick.Game/save/AutoSaver.h"

#include "Kiln/TestEngine.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/save/NoSaves.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/SaveServices.h"

namespace Quorvel::Tillwick {

// Notes the reasons, and the second at which each came.
struct NotedSaves : NoSaves {
    explicit NotedSaves(ITimeService& time) : time(time), start(time.NowTicks()) {}

    void Save(BaseData& baseData, const std::string& reason) override {
        baseData.LastSaved.Set(time.NowTicks());
        const auto seconds = Kiln::TimeSpan(time.NowTicks() - start).TotalSeconds();
        saves.push_back(std::to_string(std::lround(seconds)) + " " + reason);
    }

    ITimeService& time;
    std::int64_t start;
    std::vector<std::string> saves;
};

class AutoSaverTest : public Kiln::EngineTest {
protected:
    AutoSaverTest() {
        player.LastSaved.Set(clock.NowTicks());
        player.CardDatas.Add(std::make_shared<CardData>());
        farm.FarmState.Set("Carrots", std::make_shared<PlotState>());
        saver.Initialize();
    }
    void AddCoins() { farm.Money.Set(farm.Money.Value() + 1); }

    const TestTables tables;
    EncryptorImpl encryptor{tables.settings.Text("EncryptionKey")};
    UnbiasedTimeService clock{encryptor};
    NotedSaves saveLoad{clock};
    PlayerData player{clock.NowTicks()};
    EventState farm{EventConfig::MAIN_CONFIG()};
    Kiln::SceneObject& root{engine.world.Make("Root")};
    AutoSaver saver{farm, player, saveLoad, clock, Kiln::Named<Kiln::SceneObject, "Root">(root)};
};

TEST_F(AutoSaverTest, ChangesWaitForTheEndOfTheWindow) {
    Play(5);
    AddCoins();
    Play(5);
    player.Level.Set(2);
    Play(60); // the second window has no change
    AddCoins();
    Play(1);
    EXPECT_EQ(saveLoad.saves, (std::vector<std::string>{"30 auto_reward_level", "70 auto_reward_coins"}));
}

TEST_F(AutoSaverTest, AfterALongTimeAChangeIsSavedAtOnce) {
    Play(40);
    AddCoins(); // begins a window
    Play(5);
    player.Gems.Set(3);
    Play(31);
    EXPECT_EQ(saveLoad.saves, (std::vector<std::string>{"40 auto_reward_coins", "70 auto_upgrades_gems"}));
}

TEST_F(AutoSaverTest, APurchaseIsSavedAsAWhole) {
    Play(40);
    AddCoins();
    EXPECT_TRUE(saveLoad.saves.empty());
    player.Gems.Set(3);
    Play(31);
    EXPECT_EQ(saveLoad.saves, (std::vector<std::string>{"40 auto_upgrades_gems"}));
}

TEST_F(AutoSaverTest, ChangesInEveryFrameHoldNoSaveUp) {
    Play(40);
    const auto changes = Kiln::MainThread().Every(0, 0.001, [this] { AddCoins(); });
    Play(1);
    EXPECT_EQ(saveLoad.saves.size(), 1);
}

TEST_F(AutoSaverTest, WatchesPlotsCardsAndUpgradesButNothingThatIsTakenAway) {
    const auto item = std::make_shared<UpgradeItem>("player_1", BigDouble(1), Booster());
    const std::pair<std::string, std::function<void()>> changes[] = {
        {"auto_plot_stack", [&] { (*farm.FarmState.Find("Carrots"))->ProductionAmount.Set(2); }},
        {"auto_gacha_level", [&] { player.CardDatas[0]->CardLevels.Set(CardLevel::Bronze); }},
        {"auto_gacha_unlocked", [&] { player.CardDatas[0]->UnlockedPieces.Add(1); }},
        {"auto_upgrades_cash", [&] { farm.CashUpgradeItems.Add(item); }},
        {"", [&] { farm.CashUpgradeItems.Remove(item); }},
        {"auto_settings", [&] { player.MusicOn.Set(false); }},
        {"auto_first_bed", [&] { player.Changed.Publish("first_bed"); }},
    };
    for (const auto& [reason, change] : changes) {
        Play(31);
        saveLoad.saves.clear();
        change();
        Frame();
        EXPECT_EQ(saveLoad.saves.empty(), reason.empty());
        if (!reason.empty())
            EXPECT_TRUE(saveLoad.saves.at(0).ends_with(" " + reason)) << saveLoad.saves.at(0);
    }
}

TEST_F(AutoSaverTest, AFarmThatIsGoneIsNotSaved) {
    AddCoins();
    root.DestroyNow();
    AddCoins();
    Play(61);
    EXPECT_TRUE(saveLoad.saves.empty());
}

} // namespace Quorvel::Tillwick
