/*
 * Switches the simulated network off while a service is running and records what its subscriber is
 * told.
 */
#include "Tillwick.Core/network/ConnectivityService.h"

#include "Kiln/TestEngine.h"

using namespace Quorvel;

class ConnectivityServiceTest : public Kiln::EngineTest {};

TEST_F(ConnectivityServiceTest, ReportsOnlyChanges) {
    auto& facts = Kiln::ApplicationFacts::Current();
    const auto before = facts.isNetworkReachable;
    ConnectivityService service;
    service.Initialize();
    std::vector<bool> told;
    const auto subscription =
        service.InternetConnectionAvailable().Subscribe([&](bool available) { told.push_back(available); });
    // Leaves time for repeated checks: three seconds without a change must add nothing to the
    // single first report.
    Play(3);
    facts.isNetworkReachable = [] { return false; };
    Play(3);
    facts.isNetworkReachable = before;
    EXPECT_EQ(told, (std::vector<bool>{true, false}));
}
