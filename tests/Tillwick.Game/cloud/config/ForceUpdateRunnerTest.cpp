#include "Tillwick.Game/cloud/config/ForceUpdateRunner.h"

#include "Kiln/base/Log.h"
#include "Quorvel.Kestrun/api/IConfigApi.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/boot/RunningGame.h"
#include "Tillwick.Game/cloud/login/ILoginManager.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/config/StringCache.h"

#include <gtest/gtest.h>

namespace Quorvel::Tillwick {

namespace {

constexpr const char* tooNew = R"({"MinimumSupportedVersionAndroid":"99.0"})";

void Keep(const std::string& settings) {
    StringCache(Kiln::Settings(Kiln::Settings::DefaultPath())).Cache("Settings", settings);
}

constexpr const char* today = "2030-03-01T00:00:00Z";

// Has the backend change the settings, until the end of the month.
void Override(const Kiln::Json& document, const std::string& start = today) {
    Kiln::WriteFileWhole(
        SaveLoad::GetPersistentDataPath() + "/backend/campaigns.json",
        R"([{"campaignId": "update", "frameworkId": "overrideConfig", "endAt": "2030-03-31T00:00:00Z",
                              "startAt": ")" +
            start + R"(", "data": {"ConfigID": "update", "JSON": )" + document.Print() + "}}]");
}

void Demand(const std::string& version, const std::string& start = today) {
    Override(R"({"Settings": {"MinimumSupportedVersionAndroid": ")" + version + R"("}})", start);
}

} // namespace

TEST(ForceUpdateRunnerTest, TheBackendSetsTheOldestSupportedVersion) {
    struct Case {
        const char* name;
        std::function<void(RunningGame& game)> prepare;
        const char* scene;
    };
    const Case cases[] = {
        {"too old", [](auto&) { Demand("99.0"); }, "Preloader"},
        {"not too old", [](auto&) { Demand("1.2"); }, "Main"},
        {"not yet", [](auto&) { Demand("99.0", "2030-03-02T00:00:00Z"); }, "Main"},
        {"an invalid version", [](auto&) { Demand("99.x"); }, "Main"},
        {"not any more", [](auto&) { Keep(tooNew); }, "Main"},
        {"a change of something else", [](auto&) { Keep(tooNew), Override("{}"); }, "Main"},
        {"an empty text", [](auto&) { Keep(tooNew), Override(""); }, "Preloader"},
        {"an array", [](auto&) { Keep(tooNew), Override(Kiln::Json(Kiln::Json::Kind::Array)); }, "Preloader"},
        {"not an object", [](auto&) { Keep(tooNew), Override("[]"); }, "Preloader"},
        {"no response", [](RunningGame& game) { Keep(tooNew), game.network.Server.Tell("silent"); },
         "Preloader"},
    };
    for (const auto& [name, prepare, scene] : cases) {
        const Kiln::LogSink log;
        RunningGame game([&] { prepare(game); });
        game.Wait(4);
        EXPECT_EQ(game.phone.engine.scenes.Name(), scene) << name;
    }
}

TEST(ForceUpdateRunnerTest, WaitsForASlowBackendButNotForEver) {
    const Kiln::LogSink log;
    RunningGame game;
    game.network.Server.Tell("slow 30");
    ForceUpdateRunner runner(game.Get<Kestrun::IConfigApi>(), game.Get<ILoginManager>(),
                             game.Get<ITimeService>(), game.Get<StringCache>(), game.Get<Kiln::Settings>(),
                             game.Get<GameSettings>());
    runner.Initialize();
    const auto late = runner.ParseAndOverrideConfigs();
    game.Wait(19);
    EXPECT_FALSE(late.IsDone());
    game.Wait(2);
    EXPECT_TRUE(late.IsDone());
    EXPECT_TRUE(log.Has(Kiln::LogLevel::Warning, "[ForceUpdate] Config wait exceeded 20 seconds; using "
                                                 "cached/default settings."));
}

} // namespace Quorvel::Tillwick
