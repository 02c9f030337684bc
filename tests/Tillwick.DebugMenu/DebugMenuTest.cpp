#include "Kiln/base/Log.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Button.h"
#include "Kiln/controls/Toggle.h"
#include "Quorvel.Kestrun/KestrunSessionInfo.h"
#include "Tillwick.DebugMenu/CommandGrid.h"
#include "Tillwick.DebugMenu/DebugMenuManager.h"
#include "Tillwick.DebugMenu/DebugSettings.h"
#include "Tillwick.DebugMenu/pages/PurchasesDebugMenuPage.h"
#include "Tillwick.DebugMenu/pages/SyncDebugMenuPage.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/cards/shoeboxes/GachaService.h"
#include "Tillwick.Game/clock/UnbiasedTimeService.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/UIState.h"

#include <gtest/gtest.h>

#include <set>

namespace Quorvel::Tillwick {

class DebugMenuTest : public testing::Test {
protected:
    ~DebugMenuTest() override { UnbiasedTimeService::ResetDebugSeconds(); }

    void Open() {
        DebugMenuManager::Open(game.Get<GameService>(), game.Get<GameInstantiator>());
        game.Wait(0.1);
    }
    Kiln::SceneObject& Menu() const {
        return game.phone.engine.world.FindComponent<DebugMenuManager>()->Object();
    }

    RunningGame game{SkipTutorial};
};

TEST_F(DebugMenuTest, TheVersionOnTheSettingsOpensIt) {
    game.Get<UIState>().MenuOpen.Set(Menu::Settings);
    game.Wait(0.1);
    game.phone.engine.world.Find("version")->Get<Kiln::Button>()->Click();
    game.Wait(0.1);
    EXPECT_TRUE(Menu().FindDescendant("Farm")->IsActive());
    EXPECT_EQ(game.Get<UIState>().MenuOpen.Value(), Menu::None);
}

// Fails if the menu still uses an old name or place of something in the game.
TEST_F(DebugMenuTest, EveryButtonDoesSomethingOrSaysWhyNot) {
    const std::set<std::string> endTheFarm = {"Begin anew", "Play a copied save", "Quit", "Report an error"};
    const Kiln::LogSink log(
        [](const Kiln::LogEntry& entry) { EXPECT_LT(entry.level, Kiln::LogLevel::Error) << entry.text; });
    auto& bed = game.Get<FarmPlots>().At(1);
    game.Get<Purchases>().ActivateAndUnlockPlotWithCropForFree(bed, bed.Data->Name);
    Open();
    int pressed = 0;
    for (auto* page : Menu().GetAllInChildren<TabsPanel>())
        for (const auto& tab : page->Object().Children()) {
            Open();
            tab->Get<Kiln::Button>()->Click();
            for (auto* grid : Menu().GetAllInChildren<CommandGrid>()) {
                if (!grid->IsActive()) continue;
                const auto buttons = grid->Object().Children();
                for (const auto& button : buttons) {
                    if (endTheFarm.contains(button->Name())) continue;
                    button->Get<Kiln::Button>()->Click();
                    game.Wait(0.1);
                    EXPECT_TRUE(Menu().FindDescendant("title")->Get<Kiln::Text>()->GetText().starts_with(
                        button->Name() + ": "));
                    game.Get<UIState>().MenuOpen.Set(Menu::None);
                    game.Get<PlayerData>().SunTimer.Set(0); // ends the sun, which only lets players collect
                    ++pressed;
                }
            }
        }
    EXPECT_GT(pressed, 80);
}

TEST_F(DebugMenuTest, ShortcutsOfTestersWorkAtOnce) {
    Open();
    for (const char* shortcut : {"debug build", "skip boxes"})
        Menu().FindDescendant(shortcut)->Get<Kiln::Toggle>()->SetIsOn(true);
    auto& gacha = game.Get<GachaService>();
    gacha.OpenGachaBox();
    EXPECT_FALSE(gacha.IsGachaSequenceInProgress.Value());
    game.Get<GameService>().UI->MenuExits.Publish({"sunEntryMenu", "BackButton"});
    game.Wait(3.1);
    EXPECT_NE(game.Get<PlayerData>().CurrentOfferBundleID.Value(), "none");
}

// The ad service asks for the price before each load, and for its units at the next start.
TEST_F(DebugMenuTest, AdSettingsOfTestersApply) {
    auto& ads = game.Get<DebugAdSettings>();
    const auto unit = ads.MaxRewardedHighFloorAdUnitId();
    EXPECT_TRUE(ads.SetHighFloorCpm("1.5"));
    for (const char* noPrice : {"", "abc", "-1", "1e99"})
        EXPECT_FALSE(ads.SetHighFloorCpm(noPrice)) << noPrice;
    EXPECT_EQ(game.phone.engine.scenes.ApplicationContainer()->Get<IMaxConfig>().GetBidFloorCpm(unit), 1.5);

    const Kiln::PreferencesStore afterKill(Kiln::ApplicationFacts::Current().dataPath + "/preferences.txt");
    EXPECT_EQ(afterKill.GetFloat(AdBidFloors::DebugHighFloorCpmPrefKey), 1.5F);

    game.Get<DebugSettings>().MaxTestMode.Set(true);
    const DebugSettings nextStart(game.phone.preferences);
    GameSettings real;
    real.RewardedHighFloorCpm = 99;
    EXPECT_TRUE(nextStart.MaxTestMode.Value());
    EXPECT_EQ(DebugAdSettings(real, nextStart, game.phone.preferences).RewardedHighFloorCpm, 12);
}

TEST(DebugMenuTextsTest, DescribeTheStateOfTheSession) {
    using Kestrun::KestrunSessionInfo;
    using State = Kestrun::SessionManager::SessionState;
    const Kiln::DateTime now(2026, 1, 1);
    const auto in = [&](double seconds) { return now + Kiln::TimeSpan::FromSeconds(seconds); };
    const std::pair<KestrunSessionInfo, const char*> cases[] = {
        {{}, "(no Kestrun session)"},
        {{.HasData = true}, "(not logged in, unknown)"},
        {{.HasData = true, .State = State::Active, .SessionExpirationTime = in(5400)},
         "2026-01-01 01:30:00 (in 1h 30m, Active)"},
        {{.HasData = true, .State = State::Inactive, .SessionExpirationTime = in(-45)},
         "2025-12-31 23:59:15 (expired 45s ago, Inactive)"},
    };
    for (const auto& [session, text] : cases)
        EXPECT_EQ(SyncDebugMenuPage::FormatTokenExpiry(session, now), text);
    EXPECT_EQ(SyncDebugMenuPage::FormatLastSynced(in(-7200), now), "2025-12-31 22:00:00 (2h ago)");
    EXPECT_EQ(SyncDebugMenuPage::FormatLastSynced(in(1), now), "2026-01-01 00:00:01 (just now)");
    EXPECT_EQ(SyncDebugMenuPage::FormatEnvironments("prod", {"prod", "dev", " ", "dev"}), "prod, dev");
    EXPECT_EQ(PurchasesDebugMenuPage::FmtTimestamp(0), "—");
    EXPECT_EQ(PurchasesDebugMenuPage::FmtTimestamp(std::numeric_limits<std::int64_t>::max()), "invalid");
}

} // namespace Quorvel::Tillwick
