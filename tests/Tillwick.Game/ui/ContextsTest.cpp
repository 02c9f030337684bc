#include "Kiln/TestEngine.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/scenes/TreeBuilder.h"
#include "Tillwick.Game/save/PlayerData.h"

using namespace Quorvel::Tillwick;

using ContextsTest = Kiln::EngineTest;

TEST_F(ContextsTest, ShowThePlayersData) {
    const auto* text = R"yaml(
name: Card
PlayerDataContext:
GameFeaturesContext:
children:
  - {name: gems, Text: , RxUiText: {Source: PlayerDataContext.Gems > ConvertMoneyToString}}
  - {name: silo, RxUiActive: {Source: GameFeaturesContext.Silo}}
)yaml";
    const auto card = Kiln::TreeBuilder(engine.templates).Build(Kiln::Node::Parse(text, "Card"));
    PlayerData player(0);
    const auto services = Kiln::Container::Make();
    services->BindInstance(player);
    const auto& shown = engine.world.Copy(*card, services);
    Frame();
    player.Gems.Set(12345);
    EXPECT_EQ(shown.FindChild("gems")->Get<Kiln::Text>()->GetText(), "12.3K");
    EXPECT_FALSE(shown.FindChild("silo")->IsSetActive());
    player.Features->Silo.Set(true);
    EXPECT_TRUE(shown.FindChild("silo")->IsSetActive());
}

// No scene names these members yet, so reading the scenes can't show that one is missing.
TEST_F(ContextsTest, ClassesListMembersThatNoSceneUsesYet) {
    const std::pair<std::string, std::vector<std::string>> classes[] = {
        {"Purchases", {"PaidPlotUnlocked"}},
        {"Bird", {"BirdSelection", "OnBirdRewardsCollected"}},
        {"FarmPlots", {"CollectSwipes", "HarvestSwipes"}},
        {"BundleOfferMenu", {"ShowOfferButton"}},
        {"UIOffer", {"SunOfferOn", "CloudOfferOn"}},
        {"UIOfferPopup", {"DailyGemRewardText", "DailyGemRewardDescription", "DirectGemRewardText"}},
        {"EventRunner", {"CurrentUTCTime", "TimeTillEvent", "TimeLeftInEvent"}},
        {"PlotManager",
         {"CutIngredientReadyTimeProfitMultiplier", "CycleProfit", "CurrentPlotUpgradeProfitMultiplier",
          "NextMileStoneObs"}},
        {"PlotHarvest", {"Harvesting"}},
        {"SteppedSlider", {"OnClosestStepChanged", "OnStepChanged"}},
        {"TransitionAnimator", {"OnceStarted", "OnceFinished", "State"}},
    };
    for (const auto& [owner, members] : classes) {
        const bool isComponent = Kiln::ClassInfo::Find(owner)->create != nullptr;
        const std::string view = "{name: View, " + (isComponent ? owner + ": , " : "") + "Text: , RxUiText: ";
        for (const auto& member : members)
            EXPECT_NO_THROW(Kiln::TreeBuilder(engine.templates)
                                .Build(Kiln::Node::Parse(
                                    view + "{Source: " + owner + "." + member + " > ConvertToString}}", "")))
                << owner << "." << member;
    }
}
