#include "Tillwick.Game/boot/GameLoader.h"

#include "Kiln/base/Log.h"
#include "Kiln/motion/Animator.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/save/LateGameSave.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/SaveLoad.h"
#include "Tillwick.Game/texts/LocalizationServiceFactory.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <vector>

namespace Quorvel::Tillwick {

TEST(GameLoaderTest, ComparesVersionsPartByPart) {
    const Kiln::LogSink log;
    const std::tuple<const char*, const char*, bool> cases[] = {
        {"1.1", "1.2", true},        {"1.2", "1.2", false}, {"1.10", "1.9", false}, {"1.2", "1.2.0", true},
        {"2.0", "1.9.9", false},     {"abc", "1.2", false}, {"1", "1.2", false},    {"1.-1", "1.2", false},
        {"1.1", "1.2.3.4.5", false}, {"1.1", "", false},
    };
    for (const auto& [app, minimum, isTooOld] : cases)
        EXPECT_EQ(GameLoader::IsVersionTooOld(app, minimum), isTooOld) << app << " and " << minimum;
}

static void PlaceSave(const std::string& name, Kiln::Json value) {
    auto save = Kiln::Json::ParseSave(lateGameSave);
    save.Set(name, std::move(value));
    PlaceSave(save.PrintSave());
}

TEST(GameLoaderTest, TheFarmHasMusic) {
    const Kiln::LogSink log;
    RunningGame game;
    std::vector<float> heard(Kiln::Mixer::rate);
    game.phone.engine.mixer.Mix(heard.data(), Kiln::Mixer::rate);
    EXPECT_GT(std::ranges::max(heard), 0);
}

// Running tasks may keep the farm in memory for a while.
TEST(GameLoaderTest, AFarmThatWasLeftCausesNoErrors) {
    const Kiln::LogSink log;
    RunningGame game([] { PlaceSave(std::string(lateGameSave)); });
    const auto left = game.phone.engine.scenes.SceneContainer();
    game.phone.engine.scenes.Load("Preloader");
    game.Wait(8);
    for (const bool isOff : {true, false}) {
        game.network.IsOff = isOff;
        game.Wait(60);
    }
    for (const auto& entry : log.Entries())
        EXPECT_NE(entry.level, Kiln::LogLevel::Exception) << entry.text;
}

TEST(GameLoaderTest, ASaveOfANewerGameWaitsForTheUpdate) {
    const Kiln::LogSink log;
    RunningGame game([] { PlaceSave("SaveFileVersion", 47); });
    EXPECT_EQ(game.phone.engine.scenes.Name(), "Preloader");
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Error, "Save file version 47 is newer than supported 46"));

    // The dialog can't be closed: the back key only opens the store.
    int visits = 0;
    Kiln::ApplicationFacts::Current().openLink = [&](const std::string&) { ++visits; };
    for (int i = 1; i <= 2; ++i) {
        game.phone.input.ReleaseBackKey();
        game.Wait(0.5);
        EXPECT_EQ(visits, i);
    }
}

TEST(GameLoaderTest, OldStoredTextsAreDroppedExceptTheSettings) {
    const Kiln::LogSink log;
    const RunningGame game([&] {
        game.network.IsOff = true; // the backend would replace the settings
        PlaceSave("DataVersion", 2);
        StringCache cache(Kiln::Settings{Kiln::Settings::DefaultPath()});
        cache.Cache("Settings", R"({"PlotAmount":8})");
        cache.Cache("Config/crops", "of long ago");
    });
    EXPECT_EQ(game.phone.engine.scenes.Name(), "Main");
    EXPECT_EQ(game.Get<PlayerData>().Level.Value(), 57);
    StringCache& cache = game.Get<StringCache>();
    EXPECT_EQ(cache.Get("Settings"), R"({"PlotAmount":8})");
    EXPECT_NE(cache.Get("Config/crops"), "of long ago");
}

TEST(GameLoaderTest, OverriddenSettingsApplyFromTheNextFarmOn) {
    const Kiln::LogSink log;
    RunningGame game;
    game.Get<StringCache>().Cache("Settings", R"({"RainBonusX":3,"MinimumAcceptedVersion":4})");
    EXPECT_EQ(game.Get<GameSettings>().RainBonusX, 2);
    EXPECT_EQ(game.Get<IConsentConfig>().GetMinimumAcceptedVersion(), 1);
    game.Get<GameService>().ReloadMain();
    game.Wait(8);
    EXPECT_EQ(game.Get<GameSettings>().RainBonusX, 3);
    EXPECT_EQ(game.Get<IConsentConfig>().GetMinimumAcceptedVersion(), 4);
}

TEST(GameLoaderTest, NewTermsOfServiceMustBeAccepted) {
    const Kiln::LogSink log;
    const RunningGame game([] {
        StringCache(Kiln::Settings(Kiln::Settings::DefaultPath()))
            .Cache("Settings", R"({"MinimumAcceptedVersion":2})");
    });
    EXPECT_NE(game.phone.engine.world.Find("Terms(Clone)"), nullptr);
}

TEST(GameLoaderTest, StartsThoughTheAdNetworkDoesNot) {
    const Kiln::LogSink log;
    setenv("MaxRewardedAdUnitId", "of a partner", 1); // the test ads don't serve it
    RunningGame game;
    unsetenv("MaxRewardedAdUnitId");
    game.Wait(5);
    EXPECT_EQ(game.phone.engine.scenes.Name(), "Main");
}

TEST(GameLoaderTest, ServicesCanCreateTheirOwnTextService) {
    const Kiln::LogSink log;
    const RunningGame game;
    EXPECT_FALSE(game.Get<LocalizationServiceFactory>().Create()->Text("ForceUpdate.Title").empty());
}

TEST(GameLoaderTest, TheFarmStartsThoughCropsMovedToAnotherBed) {
    const Kiln::LogSink log;
    // In this save, the player chose goats for the second bed. They now belong to the third.
    const RunningGame game([] { PlaceSave("CurrentPlotNames", Kiln::Json(Kiln::Json::Kind::Array)); });
    EXPECT_NE(game.Get<FarmPlots>().FindPlot("Cows"), nullptr);
    EXPECT_EQ(game.Get<PlayerData>().CurrentPlotNames.Size(), 9U);
    const auto& carrots = game.Get<FarmPlots>().At(1).Object();
    EXPECT_EQ(carrots.FindChild("Ingredient")->Get<Kiln::Animator>()->Current(), "Rest")
        << "only new beds drop in";
}

TEST(GameLoaderTest, StartsThoughItsFilesAreDamaged) {
    const std::string files[] = {"saveGame.idl",        "saveGameBak.idl",     "Config/Settings",
                                 "Config/Config_crops", "serverUtcOffset.txt", "preferences.txt",
                                 "installation-id"};
    for (const std::string content : {"", "garbled \xff\n"}) {
        const Kiln::LogSink log;
        const RunningGame game([&] {
            for (const auto& file : files)
                Kiln::WriteFileWhole(SaveLoad::GetPersistentDataPath() + "/" + file, content);
        });
        EXPECT_EQ(game.phone.engine.scenes.Name(), "Main");
        EXPECT_EQ(game.Get<PlayerData>().Level.Value(), 1);
        for (const char* damaged : {"saveGame.idl", "saveGameBak.idl", "Config_crops"})
            EXPECT_TRUE(log.Has(Kiln::LogLevel::Error, std::string(damaged) + " was set aside")) << damaged;
    }
}

} // namespace Quorvel::Tillwick
