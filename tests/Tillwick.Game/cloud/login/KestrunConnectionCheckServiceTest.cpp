#include "Tillwick.Game/cloud/login/KestrunConnectionCheckService.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/ApplicationFacts.h"

namespace Quorvel::Tillwick {

using ConnectionCheckTest = Kiln::EngineTest;

TEST_F(ConnectionCheckTest, FollowsTheNetworkAndFailedRequests) {
    auto& isReachable = Kiln::ApplicationFacts::Current().isNetworkReachable;
    const NetworkErrorSignal errors;
    KestrunConnectionCheckService connection(errors);
    connection.Initialize();
    EXPECT_TRUE(connection.IsConnected().Value());
    errors.RaiseFailure();
    EXPECT_FALSE(connection.IsConnected().Value());
    Play(29);
    EXPECT_FALSE(connection.IsConnected().Value());
    Play(2);
    EXPECT_TRUE(connection.IsConnected().Value());

    const auto before = std::exchange(isReachable, [] { return false; });
    Play(1.1);
    EXPECT_FALSE(connection.IsConnected().Value());
    isReachable = before;
    Play(1.1);
    EXPECT_TRUE(connection.IsConnected().Value());
}

} // namespace Quorvel::Tillwick
