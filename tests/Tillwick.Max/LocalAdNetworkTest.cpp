#include "Tillwick.Max/LocalAdNetwork.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/Random.h"
#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Max/TestAd.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

// Whatever the network does, and even if the farm is reloaded during an ad: a watched ad pays once, any other
// pays nothing, and there are ads again afterwards.
TEST(LocalAdNetworkTest, OnlyWatchedAdsPayWhateverGoesWrong) {
    const Kiln::LogSink log;
    RunningGame game;
    auto& network = game.Get<LocalAdNetwork>();
    const auto& ads = game.Get<IAdService>();
    Kiln::Random random(7);
    for (int i = 0; i < 40; ++i) {
        network.Trouble = random.PickFrom(Kiln::EnumValues<AdTrouble>());
        const auto placement = static_cast<AdPlacement>(random.Next(1, 8));
        SCOPED_TRACE(std::to_string(i) + " " + Kiln::EnumText(network.Trouble));

        int paid = 0;
        const auto count = ads.AdWatchedAndClosed().Subscribe(
            [&](const AdResult& result) { paid += result.placement == placement ? 1 : 100; });
        game.Get<IRewardedAdLauncher>().RequestReward(placement);
        game.Wait(1);
        const bool isReloaded = random.Next(0, 5) == 0;
        if (isReloaded) game.Get<GameService>().ReloadMain();
        const bool isPatient = random.Next(0, 2) == 0;
        if (isPatient) game.Wait(5);
        auto* card = game.phone.engine.world.FindComponent<TestAd>();
        if (card) card->Close();
        const bool isEndTold = network.Trouble != AdTrouble::NeverEnds;
        game.Wait(isEndTold ? 1 : 300);
        EXPECT_EQ(paid, card && isPatient ? 1 : 0);

        network.Trouble = AdTrouble::None;
        if (auto* open = game.phone.engine.world.FindComponent<TestAd>()) {
            game.Wait(5);
            open->Close();
        }
        game.Wait(isReloaded ? 10 : 3);
        EXPECT_FALSE(ads.FullScreenAdInFlight().Value());
        EXPECT_TRUE(ads.AdReady().Value());
    }
    EXPECT_FALSE(log.Has(Kiln::LogLevel::Exception, ""));
}

} // namespace Quorvel::Tillwick
