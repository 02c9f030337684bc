#include "Tillwick.Game/save/identity/PlayerIdentityReconciler.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Core/player/AccountManager.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

struct Login : ILoginManager, ICloudAuthService {
    Kiln::ReadOnlyProperty<LoginState> CurrentState() const override { return state; }
    void RetryNow() override {}
    std::string PlayerId() const override { return id; }
    std::string PublicPlayerId() const override { return ""; }
    void LogIn(const std::string& player) {
        state.Set(LoginState::NotConnected);
        id = player;
        state.Set(LoginState::Authenticated);
    }

    Kiln::Property<LoginState> state{LoginState::NotConnected};
    std::string id;
};

struct NotedIds : IPlayerIdentitySink {
    void SetPlayerId(const std::string& playerId) override {
        ids.push_back(playerId);
        if (fails) throw Kiln::Error("no connection");
    }
    std::vector<std::string> ids;
    bool fails = false;
};

TEST(PlayerIdentityReconcilerTest, ReportsEachNewIdOnceToAll) {
    const Kiln::LogSink log;
    BaseData player(0);
    player.playerId = "local";
    Login login;
    const AccountManager accounts(&login, player);
    NotedIds broken;
    broken.fails = true;
    NotedIds working;
    PlayerIdentityReconciler reconciler(accounts, &login, login, {&broken, &working});
    reconciler.Initialize();
    for (const char* id : {"", "local", "a", "a", "b"})
        login.LogIn(id);
    EXPECT_EQ(working.ids, (std::vector<std::string>{"a", "b"}));
    EXPECT_EQ(broken.ids, working.ids);
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Exception, "no connection"));
}

} // namespace Quorvel::Tillwick
