#include "Tillwick.Game/ui/settings/SettingsMenuManager.h"

#include "Kiln/base/Settings.h"
#include "Tillwick.Core/player/IAccountManager.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"
#include "Tillwick.Game/texts/ILanguageService.h"
#include "Tillwick.General.Consent/ConsentRunner.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

namespace {

// A player whose account the test changes.
struct Newcomer : IAccountManager, ILoginManager {
    std::string PrivatePlayerId() const override { return "private"; }
    std::string PublicPlayerId() const override { return id; }
    bool HasKestrunAccount() const override { return !id.empty(); }
    Kiln::ReadOnlyProperty<LoginState> CurrentState() const override { return state; }
    void RetryNow() override {}

    std::string id;
    Kiln::Property<LoginState> state{LoginState::NotConnected};
};

} // namespace

TEST(SettingsMenuManagerTest, ShowsTheAccountAndOpensTheHelpPages) {
    RunningGame game;
    Newcomer player;
    Kiln::Settings settings;
    settings.Set("HelpCenterHost", "help.test");
    const auto services = Kiln::Container::Make(game.phone.engine.scenes.SceneContainer());
    services->BindInstance<Newcomer, IAccountManager, ILoginManager>(player);
    services->BindInstance(settings);
    auto& page = game.phone.engine.world.Make("Settings");
    page.Inject(services);
    auto& menu = page.AddComponent<SettingsMenuManager>();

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
}

} // namespace Quorvel::Tillwick
