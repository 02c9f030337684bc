/*
 * Drives a sink against a recording ad network and compares what the network was told with the
 * expected flags. The fixture itself plays both the player's account and the ad quality starter,
 * so the sink is handed the fixture twice. Consent may arrive before the start or after it, and
 * both orders are tried.
 */
#include "Tillwick.Max/MaxConsentSink.h"

#include "Kiln/base/Log.h"
#include "Tillwick.AdQuality/IAdQualityStarter.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Max/ManualAdNetwork.h"
#include "Tillwick.Max/WaterfallAdUnitStrategy.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

struct MaxConsentSinkTest : testing::Test, IAccountManager, IAdQualityStarter {
    std::string PrivatePlayerId() const override { return "me"; }
    std::string PublicPlayerId() const override { return ""; }
    bool HasKestrunAccount() const override { return false; }
    // The ad network starts even if this fails.
    void Start(const std::string&) override { throw Kiln::Error("Ad quality is out of order."); }

    const Kiln::LogSink log;
    ManualAdNetwork network;
    const GameSettings config;
    const WaterfallAdUnitStrategy strategy{config};
    // Must stay last: members are built in order of declaration, and this one is given the others.
    MaxConsentSink sink{strategy, network, *this, config, *this};
};

TEST_F(MaxConsentSinkTest, WithoutAnAnswerThePlayerHasAgreedToNothing) {
    sink.StartWith({});
    // The second start must not reach the network again, so a single "start" is expected below.
    sink.StartWith({});
    EXPECT_EQ(network.calls, Calls{"start"});
    EXPECT_EQ(network.told["player"], "me");
    EXPECT_EQ(network.told["consent"], "no");
    EXPECT_EQ(network.told["do not sell"], "yes");
}

TEST_F(MaxConsentSinkTest, TheNetworkIsToldWhatThePlayerHasAgreedTo) {
    sink.Apply({.AdStorage = true, .AdPersonalization = true, .Regulation = RegulationType::TCFNoRejectAll},
               {});
    sink.StartWith({});
    auto& told = network.told;
    // Joined in this order, the flags read yes, no, 1, 1, 0.
    EXPECT_EQ(told["consent"] + told["do not sell"] + told["google_dma_consent"] +
                  told["google_dma_consent_type"] + told["npa"],
              "yesno110");
    // Applied after the start, so the change has to reach the network without another StartWith.
    sink.Apply({.LimitedDataUse = true, .Regulation = RegulationType::CCPA}, {});
    EXPECT_EQ(told["consent"] + told["do not sell"] + told["google_dma_consent"] +
                  told["google_dma_consent_type"] + told["npa"],
              "noyes021");
}

} // namespace Quorvel::Tillwick
