#include "Tillwick.Game/engagement/survey/SurveyTrigger.h"

#include "Kiln/controls/Button.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/engagement/survey/SurveyHistory.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// A player of level 10 who has just closed the map.
class SurveyTriggerTest : public testing::Test {
protected:
    SurveyTriggerTest() {
        player.Level.Set(10);
        for (int news = 0; news < 3; ++news) { // closes news about events, which open at this level
            game.Wait(5);
            uiState.MenuOpen.Set(Menu::None);
        }
        CloseMap();
    }
    void CloseMap() {
        uiState.MenuOpen.Set(Menu::MapFullScreen);
        uiState.MenuOpen.Set(Menu::None);
    }
    void Open(const Menu::Handle& menu, double seconds) {
        uiState.MenuOpen.Set(menu);
        game.Wait(seconds);
        uiState.MenuOpen.Set(Menu::None);
    }
    void Touch() { game.phone.input.NotePresence(); }
    bool IsAsked() { return uiState.MenuOpen.Value() == Menu::Survey; }
    void Click(const std::string& button) {
        game.phone.engine.world.Find("Survey(Clone)/panel/" + button)->Get<Kiln::Button>()->Click();
    }
    SurveyHistory History() {
        const auto* history = player.SurveyHistoryById.Find("survey1");
        return history ? **history : SurveyHistory::Empty;
    }

    RunningGame game{SkipTutorial};
    PlayerData& player = game.Get<PlayerData>();
    UIState& uiState = game.Get<UIState>();
};

TEST_F(SurveyTriggerTest, AsksOncePerStartWhenThePlayerPauses) {
    std::vector<std::string> opened;
    Kiln::ApplicationFacts::Current().openLink = [&](const auto& link) { opened.push_back(link); };
    game.Wait(5.4);
    EXPECT_FALSE(IsAsked()) << game.Get<SurveyTrigger>().DescribeEligibility();
    game.Wait(0.2);
    ASSERT_TRUE(IsAsked()) << game.Get<SurveyTrigger>().DescribeEligibility();
    game.Wait(0.5);
    EXPECT_EQ(History().DisplayCount, 1);
    Click("answer");
    EXPECT_FALSE(IsAsked());
    EXPECT_TRUE(History().LinkClicked);
    // This survey has no address.
    EXPECT_TRUE(opened.empty());
    EXPECT_TRUE(game.phone.engine.world.Find("SystemDialog(Clone)/panel/message"));

    player.SurveyHistoryById.Set("survey1", std::make_shared<SurveyHistory>());
    game.Get<GameService>().ReloadMain();
    game.Wait(8);
    auto& newState = game.Get<UIState>();
    newState.MenuOpen.Set(Menu::MapFullScreen);
    newState.MenuOpen.Set(Menu::None);
    game.Wait(8);
    EXPECT_NE(newState.MenuOpen.Value(), Menu::Survey);
}

TEST_F(SurveyTriggerTest, WaitsUntilThePlayerPauses) {
    game.Wait(0.3);
    Touch();
    game.Wait(5.3);
    EXPECT_FALSE(IsAsked());
    game.Wait(0.3);
    EXPECT_TRUE(IsAsked());
}

TEST_F(SurveyTriggerTest, DoesNotAskPlayersWhoTurnToSomethingElse) {
    const std::pair<const char*, std::function<void()>> things[] = {
        {"a touch during the pause",
         [&] {
             game.Wait(2);
             Touch();
         }},
        {"a page", [&] { Open(Menu::Settings, 0.2); }},
        {"an offer", [&] { Open(Menu::CouponActivated, 0.2); }},
        {"another app",
         [&] {
             game.phone.engine.SetPaused(true);
             game.phone.engine.SetPaused(false);
         }},
        {"a minute of play",
         [&] {
             for (int i = 0; i < 200; ++i) {
                 Touch();
                 game.Wait(0.35);
             }
         }},
    };
    for (const auto& [name, happens] : things) {
        CloseMap();
        happens();
        game.Wait(8);
        EXPECT_FALSE(IsAsked()) << name;
    }
}

TEST_F(SurveyTriggerTest, OnlyAPopupThatWasSeenCounts) {
    auto closing = uiState.MenuOpen.Subscribe([&](const auto& menu) {
        if (menu == Menu::Survey) uiState.MenuOpen.Set(Menu::None);
    });
    game.Wait(8);
    closing.End();
    EXPECT_EQ(History(), SurveyHistory::Empty);

    // A hidden popup must not stay open.
    CloseMap();
    Kiln::SceneObject* popup = nullptr;
    auto hiding = uiState.MenuOpen.Subscribe([&](const auto& menu) {
        if (menu != Menu::Survey) return;
        popup = game.phone.engine.world.Find("Survey(Clone)");
        popup->SetActive(false);
    });
    game.Wait(6);
    EXPECT_TRUE(IsAsked());
    game.Wait(1);
    EXPECT_FALSE(IsAsked());
    hiding.End();
    popup->SetActive(true);
    EXPECT_EQ(History(), SurveyHistory::Empty);

    // The back key does the same as the cross.
    CloseMap();
    game.Wait(6);
    ASSERT_TRUE(IsAsked());
    game.phone.input.ReleaseBackKey();
    game.Wait(0.5);
    EXPECT_FALSE(IsAsked());
    EXPECT_EQ(History().DisplayCount, 1);
    EXPECT_FALSE(History().LinkClicked);
    const auto reports = Kiln::ReadFile(Kiln::ApplicationFacts::Current().dataPath + "/reports.jsonl");
    EXPECT_NE(reports.find("Survey_Popup_Dismissed"), std::string::npos);
}

// Offers wait for a while after a popup that was shown.
TEST_F(SurveyTriggerTest, ASurveyThatDoesNotOpenDelaysNoOffer) {
    player.Level.Set(9);
    game.Wait(20);
    Open(Menu::Settings, 0.2);
    const auto offer = game.Get<PopupHost>().AskForOffer({.Menu = Menu::ReviewMenu}, PopupHost::HasNoIcon);
    game.Wait(0.5);
    EXPECT_EQ(uiState.MenuOpen.Value(), Menu::ReviewMenu);
}

} // namespace Quorvel::Tillwick
