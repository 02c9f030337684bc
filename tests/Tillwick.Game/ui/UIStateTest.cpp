#include "Tillwick.Game/ui/UIState.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/EnumText.h"

using namespace Quorvel::Tillwick;

namespace {

class UIStateTest : public Kiln::EngineTest {
protected:
    void Note(const std::string& text) { calls.push_back(text); }

    UIState state;
};

using Calls = std::vector<std::string>;

} // namespace

TEST_F(UIStateTest, RemembersTheMenuToReturnTo) {
    const auto previous = [&] { return state.PreviousMenuOpen.Value(); };
    state.MenuOpen.Set(Menu::Settings);
    EXPECT_EQ(previous(), Menu::None);
    state.MenuOpen.Set(Menu::InterstitialAd);
    EXPECT_EQ(previous(), Menu::Settings);
    state.MenuOpen.Set(Menu::GachaOdds);
    EXPECT_EQ(previous(), Menu::None); // nobody returns to an ad
    state.MenuOpen.Set(Menu::Settings);
    state.MenuOpen.Set(previous());
    EXPECT_EQ(state.MenuOpen.Value(), Menu::GachaOdds);
    EXPECT_EQ(previous(), Menu::Settings);
}

TEST_F(UIStateTest, AnotherMenuOfTheSameIdIsAChange) {
    state.MenuOpen.Set(Menu::BundleOfferPopup);
    const auto ids = state.MenuIdOpen.Subscribe([&](MenuId id) { Note(Kiln::EnumText(id)); });
    state.MenuOpen.Set(Menu::BundleOfferPopup);
    state.MenuOpen.Set(std::make_shared<EmptyContextedMenu>(MenuId::BundleOfferPopup, MenuType::Popup));
    EXPECT_EQ(calls, (Calls{"BundleOfferPopup", "BundleOfferPopup"}));
}

TEST_F(UIStateTest, ReportsWhenNoMenuHasBeenOpenForAWhile) {
    state.MenuOpen.Set(Menu::Settings);
    const auto closed =
        state.MenuBeenClosedFor(2).Subscribe([&](bool yes) { Note(yes ? "closed" : "open"); });
    const auto once = state.MenuBeenClosedForTrigger(2).Subscribe([&](bool) { Note("trigger"); });
    Play(2.1);
    EXPECT_EQ(std::exchange(calls, {}), Calls{"open"});
    state.MenuOpen.Set(Menu::None);
    Play(1.5);
    state.MenuOpen.Set(Menu::Settings);
    state.MenuOpen.Set(Menu::None);
    Play(1.5);
    EXPECT_TRUE(calls.empty());
    Play(0.6);
    EXPECT_EQ(std::exchange(calls, {}), (Calls{"closed", "trigger"}));
    state.MenuOpen.Set(Menu::Settings);
    state.MenuOpen.Set(Menu::None);
    Play(2.1);
    EXPECT_EQ(calls, Calls{"closed"});
}

TEST_F(UIStateTest, OnlyMenusThatButtonsOpenAreFoundById) {
    EXPECT_EQ(MenuExt::AsMenu(MenuId::LifetimeSeedsLeaderboard), Menu::LifetimeLeaderboardPopup);
    EXPECT_THROW(MenuExt::AsMenu(MenuId::Plot5OfferPopup), Kiln::Error);
}
