#include "Tillwick.Game/cloud/reload/ConfigReloader.h"

#include "Kiln/base/Log.h"
#include "Tillwick.Core/scene/SceneServiceProvider.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/cloud/config/ConfigsRunner.h"
#include "Tillwick.Game/cloud/reload/ReloadBlockers.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/UIState.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

class ConfigReloaderTest : public testing::Test {
protected:
    // Replaces the campaigns that the farm uses.
    void ChangeCampaigns() {
        Kiln::WriteFileWhole(
            SaveLoad::GetPersistentDataPath() + "/backend/campaigns.json",
            R"([{"campaignId": "eggs", "frameworkId": "gemOffer", "startAt": "2030-03-01T00:00:00Z",
                                  "endAt": "2030-03-31T00:00:00Z"}])");
        (void)game.Get<ConfigsRunner>().RefreshAsync();
        game.Wait(1);
    }

    const Kiln::LogSink log;
    RunningGame game{SkipTutorial};
};

TEST_F(ConfigReloaderTest, WaitsForAQuietMoment) {
    int farms = 0;
    const auto counting =
        game.Get<ISceneServiceProvider<GameService>>().Whenever().Subscribe([&](GameService*) { ++farms; });
    ChangeCampaigns();

    auto& sun = game.Get<GameService>().UI->SunHidesHud;
    auto& menu = game.Get<UIState>().MenuOpen;
    Kiln::Subscription lease;
    const std::pair<std::function<void()>, std::function<void()>> noQuietMoments[] = {
        {[&] { game.phone.input.PressAt({1, 1}); }, [&] { game.phone.input.ReleaseAt({1, 1}); }},
        {[&] { menu.Set(Menu::Settings); }, [&] { menu.Set(Menu::None); }},
        {[&] { sun.Set(true); }, [&] { sun.Set(false); }},
        {[&] { lease = game.Get<ReloadBlockers>().Acquire("test"); }, [&] { lease.End(); }},
    };
    for (const auto& [begin, end] : noQuietMoments) {
        begin();
        game.Wait(12);
        EXPECT_EQ(farms, 1);
        end();
        game.Wait(8);
    }
    game.Wait(60);
    EXPECT_EQ(farms, 2);
}

} // namespace Quorvel::Tillwick
