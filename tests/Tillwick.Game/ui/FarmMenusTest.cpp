#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Button.h"
#include "Kiln/controls/Slider.h"
#include "Kiln/controls/Toggle.h"
#include "Kiln/objects/Class.h"
#include "Kiln/objects/Need.h"
#include "Tillwick.Game/boot/CleanLog.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/progression/career/PlayerXp.h"
#include "Tillwick.Game/progression/tutorial/TutorialPlayerGoals.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/parts/PriceButton.h"

#include <gmock/gmock.h>

#include <filesystem>

namespace Quorvel::Tillwick {

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Sells bees for gems.
class TestBeekeeper : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<TestBeekeeper>(info).Operation("Hire", &TestBeekeeper::Hire);
    }

    void Hire(int price) { hired += _funds->SpendFunds(price, CurrencyType::Gem, "bees", "hire"); }
    int hired = 0;

private:
    Kiln::Need<Funds> _funds{*this};
};
const Kiln::Listed<TestBeekeeper> listed;

} // namespace

// The menus on the farm of the shipped game.
class FarmMenusTest : public testing::Test {
protected:
    Kiln::SceneObject& Find(const std::string& path) const {
        auto* object = game.phone.engine.world.Find(path);
        if (!object) throw Kiln::KeyError("There is no " + path + ".");
        return *object;
    }
    void SetPlanting(bool on) const { Find("toggles/Plant").Get<Kiln::Toggle>()->SetIsOn(on); }
    void SetCoins(BigDouble coins) const { farm.CurrentLocation.Money.Set(coins); }

    void ExpectBareFarm() const {
        EXPECT_EQ(shown.Value(), Menu::None);
        for (const auto* hidden : {"popups/seedHelpMenu", "popups/ChooseCropMenu", "popups/androidQuitPopup",
                                   "SafeAreaPanel/plant menu", "farm still"})
            EXPECT_FALSE(Find(hidden).IsActive()) << hidden;
        EXPECT_TRUE(Find("Farm").IsSetActive());
        EXPECT_TRUE(Find("SafeAreaPanel/toggles").IsSetActive());
        EXPECT_FALSE(Find("toggles/Plant").Get<Kiln::Toggle>()->IsOn());
    }

    CleanLog log;
    RunningGame game;
    GameService& farm = game.Get<GameService>();
    UIManager& ui = *farm.UI;
    Kiln::Property<Menu::Handle> shown = game.Get<UIState>().MenuOpen;
};

TEST_F(FarmMenusTest, CloseMenusClosesOnlyFarmPopupsAndReportsTheReason) {
    std::vector<std::string> exits;
    const auto watch = ui.MenuExits.Subscribe(
        [&](const MenuExit& exit) { exits.push_back(exit.menu + " " + exit.exitReason); });
    for (const auto& menu : {Menu::seedHelpMenu, Menu::ChooseCropMenu, Menu::androidQuitPopup}) {
        ui.OpenMenu(menu);
        EXPECT_FALSE(Find("Farm").IsSetActive());
        EXPECT_EQ(Find("SafeAreaPanel/buttons").IsActive(), menu != Menu::seedHelpMenu);
    }
    ui.closeMenus("Cross");
    ui.closeMenus("Again");
    ExpectBareFarm();
    EXPECT_THAT(exits, ElementsAre("androidQuitPopup Cross"));

    shown.Set(Menu::InterstitialAd);
    ui.closeMenus("Cross");
    EXPECT_EQ(shown.Value(), Menu::InterstitialAd);
    EXPECT_EQ(exits.size(), 1U);
}

TEST_F(FarmMenusTest, ThePlayerSeesWhetherTheFarmIsSaved) {
    const auto sentence = [this] {
        ui.OpenMenu(Menu::androidQuitPopup);
        return Find("androidQuitPopup(Clone)/panel/sentence").Get<Kiln::Text>()->GetText();
    };
    EXPECT_THAT(sentence(), HasSubstr("is saved"));
    ui.closeMenus("Stay");

    log.expectsErrors = true;
    const std::string obstacle = SaveLoad::GetPersistentDataPath() + SaveLoad::SAVE_FILE + ".tmp";
    std::filesystem::create_directory(obstacle); // where the new file would be written
    EXPECT_THAT(sentence(), HasSubstr("can’t be saved"));
    EXPECT_TRUE(Find("SystemDialog(Clone)").IsActive());
    ui.closeMenus("Stay");

    std::filesystem::remove(obstacle);
    EXPECT_THAT(sentence(), HasSubstr("is saved"));
}

TEST_F(FarmMenusTest, APriceButtonSellsForGems) {
    const auto made = game.phone.engine.templates.Build(Kiln::Node::Parse(R"yaml(
name: BeesPopup
include: Parts/Popup
TestBeekeeper:
children:
  - name: panel
    children:
      - {include: Parts/PriceButton, name: hire, PriceButton: {Payment: Gems, Text: 50, OnClick: TestBeekeeper.Hire(50)}}
)yaml",
                                                                          "Bees"));
    const auto& popup = game.phone.engine.world.Copy(*made, game.phone.engine.scenes.SceneContainer());
    farm.Player.Gems.Set(70);
    auto& button = *popup.GetInChildren<PriceButton>();
    EXPECT_EQ(button.Object().GetInChildren<Kiln::Text>()->GetText(), "50");
    button.OnPointerClick({});
    button.SetReady(false);
    button.OnPointerClick({}); // shakes the price
    EXPECT_EQ(farm.Player.Gems.Value(), 20);
    EXPECT_EQ(popup.Get<TestBeekeeper>()->hired, 1);
    const auto& gem = *button.Object().FindChild("price/coin");
    button.SetStatus("Soon");
    EXPECT_EQ(button.Object().GetInChildren<Kiln::Text>()->GetText(), "Soon");
    EXPECT_FALSE(gem.IsActive());
    button.SetStatus("");
    EXPECT_EQ(button.Object().GetInChildren<Kiln::Text>()->GetText(), "50");
    EXPECT_TRUE(gem.IsActive());
}

TEST_F(FarmMenusTest, OnlyTheNextLevelHasALargeBadge) {
    const auto isLarge = [this](const std::string& level) {
        shown.Set(Menu::FarmerCareerScreen);
        game.Wait(1);
        const float scale = Find(level + "/card/badge").transform.LocalScale().x;
        shown.Set(Menu::None);
        return scale > 1;
    };
    EXPECT_TRUE(isLarge("Level2"));
    farm.Player.Level.Set(2); // claimed while the page is closed
    EXPECT_FALSE(isLarge("Level2"));
    EXPECT_TRUE(isLarge("Level3"));
}

TEST_F(FarmMenusTest, StatisticsShowOnlyWhatHasBeenCounted) {
    farm.Player.MinutesInGame = 119;
    ui.OpenMenu(Menu::PlayerStats);
    game.Wait(0.1);
    const auto value = [&](const std::string& line) {
        return Find("rows/" + line + "/value").Get<Kiln::Text>()->GetText();
    };
    EXPECT_EQ(value("hours"), "1");
    EXPECT_EQ(value("shoeboxes"), "N/A"); // older saves didn't count them
    EXPECT_FALSE(Find("rows/gifts sent").IsActive());
    farm.Player.LifetimeShoeboxes.Set(1);
    farm.Player.LifeTimeGiftsSent.Set(2);
    farm.Player.HarvestsDone.Set(3);
    farm.Player.CumulativePrestigePoints.Set(4);
    game.Wait(0.1);
    EXPECT_EQ(value("shoeboxes"), "1");
    EXPECT_EQ(value("gifts sent"), "2");
    EXPECT_EQ(value("harvests"), "3");
    EXPECT_EQ(value("seeds"), "4");
    EXPECT_TRUE(Find("rows/gifts sent").IsActive());
}

TEST_F(FarmMenusTest, ALevelUpOpensOnlyWhileThereIsALevelToClaim) {
    const auto opensAt = [&](int level) {
        farm.Player.Level.Set(level);
        game.Wait(0.1);
        shown.Set(Menu::None);
        farm.Player.Experience.Set(farm.Player.Experience.Value() + 1e9F);
        game.Wait(0.1);
        return shown.Value() == Menu::FarmerCareerLevelUp;
    };
    EXPECT_TRUE(opensAt(5));
    farm.Player.Level.Set(6);
    shown.Set(Menu::None);
    game.Wait(0.1);
    EXPECT_EQ(shown.Value(), Menu::FarmerCareerLevelUp); // opens once for each level
    EXPECT_FALSE(opensAt(PlayerXp::highestLevel));
}

TEST_F(FarmMenusTest, ALevelUpShowsAllThatTheLevelBrings) {
    const auto tiles = [this] {
        game.Wait(1);
        std::vector<std::string> amounts;
        for (const auto& tile : Find("FarmerCareerLevelUp(Clone)/panel/rewards").Children())
            amounts.push_back(tile->FindChild("amount")->Get<Kiln::Text>()->GetText());
        return amounts;
    };
    farm.Player.Level.Set(4);
    farm.Player.Experience.Set(1e9F);
    EXPECT_THAT(tiles(), ElementsAre("1", "New!", "New!")); // one shoebox, and shoeboxes are new too
    EXPECT_EQ(Find("panel/star/level").Get<Kiln::Text>()->GetText(), "5");
    shown.Set(Menu::None);
    farm.Player.Level.Set(5);
    EXPECT_THAT(tiles(), ElementsAre("New!", "New!", "New!"));
    EXPECT_TRUE(Find("padlock(Clone)").IsActive()); // there are too few beds for the tractor
    shown.Set(Menu::None);
    farm.Player.Level.Set(8);
    EXPECT_THAT(tiles(), ElementsAre("New!", "12"));
    Find("FarmerCareerLevelUp(Clone)/panel/claim").Get<Kiln::Button>()->Click();
    EXPECT_THAT(tiles(), ElementsAre("New!", "10")); // the next level-up opens at once
}

TEST_F(FarmMenusTest, PlantingKeepsTheFarmVisibleAndEndsWhenMenusClose) {
    int hidden = 0;
    const auto watch = farm.Farm->WhenDisabled().Subscribe([&](bool) { ++hidden; });
    SetPlanting(true);
    EXPECT_EQ(shown.Value(), Menu::LegacyHUDManagerPopup);
    SetPlanting(false);
    ExpectBareFarm();
    SetPlanting(true);
    ui.closeMenus("Reward");
    ExpectBareFarm();
    EXPECT_EQ(hidden, 0);
}

TEST_F(FarmMenusTest, ThePlantingSliderIsLockedOnlyWhileTheTutorialTeachesPlanting) {
    farm.Player.Level.Set(2);
    SetPlanting(true);
    game.Wait(0.1);
    farm.Player.PlayerGoalStep.Set(NumberOf(TutorialStep::plant_carrots));
    game.Get<TutorialPlayerGoals>().SetupStep();
    const auto& slider = *Find("PlantingStep").Get<Kiln::Slider>();
    EXPECT_FALSE(slider.IsInteractable());
    farm.Plots.At(1).State->ProductionAmount.Set(5);
    SetPlanting(false);
    SetPlanting(true);
    EXPECT_TRUE(slider.IsInteractable());
}

TEST_F(FarmMenusTest, MenusCanCloseWhileTheyOpen) {
    const auto watch = shown.Subscribe([this](const Menu::Handle& open) {
        if (open != Menu::None) ui.closeMenus("Interrupted");
    });
    ui.OpenMenu(Menu::seedHelpMenu);
    ExpectBareFarm();
    SetPlanting(true);
    ExpectBareFarm();
}

TEST_F(FarmMenusTest, ChoosingACropBuysOnePlotIfTheCoinsSuffice) {
    const auto choose = [this](double coinsThen) {
        SetCoins(60);
        farm.Plots.At(2).PlotClicked();
        ASSERT_EQ(shown.Value(), Menu::ChooseCropMenu);
        EXPECT_FALSE(Find("CardSheep").Get<Kiln::Button>()->IsInteractable()) << "not discovered yet";
        SetCoins(coinsThen);
        const auto& card = *Find("CardCows").Get<Kiln::Button>();
        card.OnClick.Raise();
        card.OnClick.Raise(); // a second tap in the same frame
        game.Wait(0.1);
        ExpectBareFarm();
    };
    choose(59);
    EXPECT_TRUE(farm.Plots.At(2).State->Locked.Value());
    EXPECT_EQ(farm.CurrentLocation.Money.Value(), 59);
    choose(150);
    EXPECT_FALSE(farm.Plots.At(2).State->Locked.Value());
    EXPECT_EQ(farm.CurrentLocation.Money.Value(), 90);
}

TEST_F(FarmMenusTest, ACropToChooseShowsTheBonusOfItsCard) {
    auto& carrots = *CardData::Of(farm.Player.CardDatas, "Carrots");
    for (const int percent : {0, 100}) {
        farm.Plots.At(1).PlotClicked();
        game.Wait(0.1);
        const auto& bonus = Find("CardCarrots/bonus");
        EXPECT_EQ(bonus.IsActive(), percent > 0);
        if (percent > 0) EXPECT_EQ(Find("CardCarrots/bonus/label").Get<Kiln::Text>()->GetText(), "+100%");
        ui.CloseChooseCropMenu("Cross");
        carrots.LevelUp();
    }
}

TEST_F(FarmMenusTest, MilestonesReachedTogetherShareABannerForEachKind) {
    game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(farm.Plots.At(1), "Carrots");
    const auto& plot = farm.Plots.At(1);
    const auto level = [](int stacks, BoosterType type, float multiplier) {
        return MilestoneLevel{stacks, {type, multiplier, BoosterCurrency::currencyCash}};
    };
    plot.Data->Economy->Milestones.Levels = {
        level(10, BoosterType::profit, 2), level(20, BoosterType::cutTime, 0.5F),
        level(30, BoosterType::profit, 3), level(40, BoosterType::cutTime, 0.5F),
        level(50, BoosterType::profit, 10)};
    const auto reach = [&](float stacks) {
        plot.State->ProductionAmount.Set(stacks);
        std::vector<std::string> texts;
        for (const auto* banner : Find("notification").GetAllInChildren<Kiln::Text>())
            texts.push_back(banner->GetText());
        game.Wait(3.1);
        return texts;
    };
    EXPECT_THAT(reach(9), ElementsAre());
    EXPECT_THAT(reach(40), ElementsAre(HasSubstr("6"), HasSubstr("75")));
    EXPECT_THAT(reach(50), ElementsAre(HasSubstr("10"))); // the last milestone
    EXPECT_THAT(reach(60), ElementsAre());
}

} // namespace Quorvel::Tillwick
