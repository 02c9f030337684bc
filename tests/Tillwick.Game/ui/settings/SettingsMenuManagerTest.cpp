#include "Tillwick.Game/ui/settings/SettingsMenuManager.h"

#include "Kiln/base/Settings.h"
#include "Tillwick.Core/player/IAccountManager.h"
#include "Tillwick.Game/analytics/IConsentRunner.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"
#include "Tillwick.Game/config/ILanguageService.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

namespace {

// A player whose account and region the test changes.
struct Newcomer : IAccountManager, ILoginManager, IConsentRunner {
    std::string PrivatePlayerId() const override { return "private"; }
    std::string PublicPlayerId() const override { return id; }
    bool HasKestrunAccount() const override { return !id.empty(); }
    Kiln::ReadOnlyProperty<LoginState> CurrentState() const override { return state; }
    void Start() override {}
    Kiln::ReadOnlyProperty<bool> CmpRequiredForRegion() const override { return needsConsent; }
    Kiln::ReadOnlyProperty<bool> KoreanConsentRequiredForRegion() const override { return isKorean; }
    void ShowCmpFromSettings() override {}

    std::string id;
    const Kiln::Property<LoginState> state{LoginState::NotConnected};
    const Kiln::Property<bool> needsConsent{false};
    const Kiln::Property<bool> isKorean{false};
};

} // namespace

TEST(SettingsMenuManagerTest, ShowsWhatThePlayerHas) {
    RunningGame game;
    Newcomer player;
    Kiln::Settings settings;
    settings.Set("HelpCenterHost", "help.test");
    auto& menu = game.phone.engine.world.Make("Settings").AddComponent<SettingsMenuManager>();
    menu.Init(player, player, player, game.Get<ILanguageService>(), settings);

    std::string id = "none yet";
    menu.Add(menu.PlayerId().Subscribe([&](const std::string& text) { id = text; }));
    EXPECT_EQ(id, "");
    player.id = "F4RM";
    player.state.Set(LoginState::Authenticated);
    EXPECT_EQ(id, "id:  F4RM");

    std::string opened;
    Kiln::ApplicationFacts::Current().openLink = [&](const std::string& link) { opened = link; };
    menu.OpenFAQ();
    EXPECT_EQ(opened, "https://help.test/hc/en/harrowmere");

    bool showsPolicy = true;
    menu.Add(menu.ShowPrivacyPolicy().Subscribe([&](bool shown) { showsPolicy = shown; }));
    EXPECT_FALSE(showsPolicy);
    player.needsConsent.Set(true);
    EXPECT_TRUE(showsPolicy);
    player.isKorean.Set(true); // has a page of its own
    EXPECT_FALSE(showsPolicy);
}

} // namespace Quorvel::Tillwick
