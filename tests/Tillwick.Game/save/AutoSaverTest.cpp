#include "Tillwick.Game/save/AutoSaver.h"

#include "Kiln/TestEngine.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/save/NoSaves.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/SaveServices.h"

namespace Quorvel::Tillwick {

struct NotedSaves : NoSaves {
    void Save(BaseData&, const std::string& reason) override { reasons.push_back(reason); }
    std::vector<std::string> reasons;
};

class AutoSaverTest : public Kiln::EngineTest {
protected:
    AutoSaverTest() {
        player.CardDatas.Add(std::make_shared<CardData>());
        farm.FarmState.Set("Carrots", std::make_shared<PlotState>());
        saver.Initialize();
    }

    const TestTables tables;
    EncryptorImpl encryptor{tables.settings.Text("EncryptionKey")};
    UnbiasedTimeService clock{encryptor};
    NotedSaves saveLoad;
    PlayerData player{clock.NowTicks()};
    EventState farm{EventConfig::MAIN_CONFIG()};
    Kiln::SceneObject& root{engine.world.Make("Root")};
    AutoSaver saver{farm, player, saveLoad, Kiln::Named<Kiln::SceneObject, "Root">(root)};
};

TEST_F(AutoSaverTest, SavesEvery30SecondsAndNamesTheLastChange) {
    const auto item = std::make_shared<UpgradeItem>("player_1", BigDouble(1), Booster());
    const std::pair<std::string, std::function<void()>> changes[] = {
        {"auto_time", [] {}},
        {"auto_reward_coins", [&] { farm.Money.Set(1); }},
        {"auto_reward_coins", [] {}},
        {"auto_plot_stack", [&] { (*farm.FarmState.Find("Carrots"))->ProductionAmount.Set(2); }},
        {"auto_gacha_level", [&] { player.CardDatas[0]->CardLevels.Set(CardLevel::Bronze); }},
        {"auto_upgrades_cash", [&] { farm.CashUpgradeItems.Add(item); }},
        {"auto_upgrades_gems",
         [&] {
             farm.Money.Set(2);
             player.Gems.Set(3);
         }},
    };
    Play(5);
    for (const auto& [reason, change] : changes) {
        change();
        Play(30);
        EXPECT_EQ(saveLoad.reasons, std::vector<std::string>{reason});
        saveLoad.reasons.clear();
    }
}

TEST_F(AutoSaverTest, AFarmThatIsGoneIsNotSaved) {
    root.DestroyNow();
    Play(61);
    EXPECT_TRUE(saveLoad.reasons.empty());
}

} // namespace Quorvel::Tillwick
