#include "Tillwick.Game/progression/research/TechTreeRunner.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Game/progression/research/TechTreeNodeState.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

class TechTreeRunnerTest : public Kiln::EngineTest {
protected:
    TechTreeRunnerTest() {
        Add({.ID = "soil",
             .MaxUpgrades = 2,
             .UpgradeCost = 3,
             .ConnectedNodes = {"rain"},
             .AlwaysUnlocked = true});
        Add({.ID = "rain", .MaxUpgrades = 1, .UpgradeCost = 5, .ConnectedNodes = {"soil"}});
        Add({.ID = "endless",
             .Modifier = {.Value = 2},
             .MaxUpgrades = 0,
             .UpgradeCost = 1,
             .ConnectedNodes = {"soil", "rain"}});
        container->BindInstance(player);
        container->BindInstance(runner);
        nodes = TechTreeNodeStatesFactory(*container, player).Create();
    }
    void Add(const TechTreeNodeConfig& node) {
        const auto config = std::make_shared<TechTreeNodeConfig>(node);
        configs.Set(node.ID, config);
        player.TechTreeNodeProgress.Set(node.ID, std::make_shared<TechTreeNodeProgress>(config, 0));
    }
    // What the player sees of a node.
    std::string Look(const std::string& id) const {
        const auto& node = **nodes->Find(id);
        const std::string look = node.IsLocked.Value()     ? "locked"
                                 : node.IsComplete.Value() ? "complete"
                                                           : "open";
        return look + " " + std::to_string(node.Level.Value()) +
               (node.CanBeUpgraded.Value() ? " affordable" : "");
    }

    TechTreeNodeConfigs configs;
    PlayerData player{0};
    TechTreeRunner runner{configs, player};
    std::shared_ptr<Kiln::Container> container = Kiln::Container::Make();
    std::shared_ptr<TechTreeNodeStates> nodes;
};

TEST_F(TechTreeRunnerTest, ACompleteNodeOpensItsNeighbours) {
    player.ResearchTokens.Set(6);
    runner.UpgradeNode("soil");
    EXPECT_EQ(Look("soil"), "open 1 affordable");
    EXPECT_EQ(Look("rain"), "locked 0");
    runner.UpgradeNode("soil");
    EXPECT_EQ(player.ResearchTokens.Value(), BigDouble::ZERO);
    EXPECT_EQ(Look("soil"), "complete 2");
    EXPECT_EQ(Look("rain"), "open 0");

    player.ResearchTokens.Set(7);
    runner.UpgradeNode("endless");
    runner.UpgradeNode("endless");
    EXPECT_EQ(Look("endless"), "open 2 affordable");
}

TEST_F(TechTreeRunnerTest, NothingIsPaidForWhatCannotBeResearched) {
    player.ResearchTokens.Set(4);
    (*player.TechTreeNodeProgress.Find("soil"))->Level.Set(2);
    EXPECT_EQ(runner.GetMissingResearchTokensForUpgrade("rain"), 1);
    const Kiln::LogSink log;
    for (const auto* id : {"soil", "rain", "moon"})
        runner.UpgradeNode(id);
    EXPECT_EQ(log.Entries().size(), 3U);
    EXPECT_EQ(player.ResearchTokens.Value(), 4);
    EXPECT_EQ(Look("soil"), "complete 2");
    EXPECT_EQ(Look("rain"), "open 0");
}

TEST_F(TechTreeRunnerTest, ValueTextsHideRoundingErrors) {
    using Type = TechTreeModifierType;
    const struct {
        Type type;
        BigDouble value;
        const char* text;
    } cases[] = {
        {Type::SunProfitMultiplier, BigDouble(3) * 0.05, "+15%"},
        {Type::CoinUpgradePriceMultiplier, BigDouble(3) * -0.05, "-15%"},
        {Type::GlobalProfitMultiplier, BigDouble(3) * 0.1, "+0.3x"},
        {Type::SiloProfitMultiplier, 0, "+0%"},
    };
    for (const auto& [type, value, text] : cases)
        EXPECT_EQ(TechTreeRunner::GetModifierValueText(value, type), text);
}

} // namespace Quorvel::Tillwick
