#include "Tillwick.Game/cloud/sync/ProgressSnapshotProvider.h"

#include "Kiln/base/Log.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

TEST(ProgressSnapshotProviderTest, EachSaveOfTheShownFarmIsTold) {
    const Kiln::LogSink log;
    RunningGame game;
    std::vector<std::string> coins;
    const auto snapshots =
        game.Get<IProgressSnapshotProvider>().SavedSnapshots().Subscribe([&](const std::string& json) {
            coins.push_back(Kiln::JsonObject::Parse(json).Find("Money")->Text());
        });
    auto& saveLoad = game.Get<ISaveLoad>();
    const auto first = game.phone.engine.scenes.SceneContainer()->Share<PlayerData>();
    first->Money.Set(1);
    saveLoad.Save(*first, "test");
    saveLoad.Save(*first, "at the same time");
    EXPECT_EQ(coins, std::vector<std::string>{"1"});

    game.Get<GameService>().ReloadMain();
    game.Wait(5);
    coins.clear();
    saveLoad.Save(*first, "a farm that is gone");
    game.Get<PlayerData>().Money.Set(2);
    saveLoad.Save(game.Get<PlayerData>(), "test");
    EXPECT_EQ(coins, std::vector<std::string>{"2"});
}

} // namespace Quorvel::Tillwick
