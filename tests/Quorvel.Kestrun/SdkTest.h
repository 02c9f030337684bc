#pragma once

#include "Kiln/TestEngine.h"
#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/EnumText.h"
#include "Kiln/base/PreferencesStore.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Kiln/http/HttpClient.h"
#include "Quorvel.Kestrun/KestrunSDK.h"
#include "Quorvel.Kestrun/KestrunSessionInfo.h"
#include "Quorvel.Kestrun/api/AuthRecords.h"
#include "Quorvel.Kestrun/local/ServerAddress.h"
#include "Quorvel.Kestrun/local/Transport.h"

namespace Quorvel::Kestrun {

// The whole SDK with a backend of its own, on a clock that the test moves.
class SdkTest : public Kiln::EngineTest {
protected:
    SdkTest() {
        facts.assetsPath = "assets";
        // Asks the field at each call, so a test can go offline halfway by setting isOnline.
        facts.isNetworkReachable = [this] { return isOnline; };
        engine.AtFrameBegin([this] { http.Poll(); });
    }
    // The facts outlive the fixture and hold a function that refers to it, so they must be put
    // back before it is gone.
    ~SdkTest() override { facts = factsBefore; }

    struct NoAttributes : ISegmentationAttributeProvider {
        PlayerAttributes GetPlayerAttributes() const override { return {}; }
    };
    KestrunSettings Settings(KestrunServices services = KestrunServices::None) const {
        return {.DataPath = folder.Path(),
                .OfflineGracePeriodDurationMs = 120'000,
                .SegmentationAttributeProvider = std::make_shared<NoAttributes>(),
                .EnabledServices = services,
                .IsProductionBuild = true,
                .ProductionServerUrl = std::string(Local::ServerAddress::Inside)};
    }
    std::shared_ptr<KestrunSDK> Start(KestrunSettings settings) {
        return KestrunSDK::Initialize(
            std::move(settings), {http, preferences, folder.Path() + "/token-key"},
            [this](const LogEventArgs& entry) { logged += entry.Message + "\n"; },
            [this](SpecialEventType event) {
                // Recorded before onEvent runs, so a handler already finds the event in calls.
                calls.push_back(Kiln::EnumText(event));
                if (onEvent) onEvent(event);
            });
    }
    // Plays until the task has ended.
    template <class T> T Await(const Kiln::Task<T>& task) {
        // Plays at most 1000 times and never sleeps, so it does not suit calls that wait for real
        // sockets.
        for (int i = 0; i < 1000 && !task.IsDone(); ++i)
            Play(0.1);
        return task.Get();
    }
    // Starts the SDK for a player with an account and an open session.
    std::shared_ptr<KestrunSDK> StartSession(KestrunServices services = KestrunServices::None) {
        auto sdk = Start(Settings(services));
        // EXPECT and not ASSERT, which works only in functions that return void.
        EXPECT_EQ(Await(sdk->Register("", "")).State, KestrunState::Ok);
        EXPECT_EQ(Await(sdk->Login("")).State, KestrunState::Ok);
        return sdk;
    }

    Kiln::ApplicationFacts& facts = Kiln::ApplicationFacts::Current();
    // Copied while the members are initialized, before the constructor's body changes the facts.
    const Kiln::ApplicationFacts factsBefore = facts;
    bool isOnline = true;
    const Kiln::TemporaryFolder folder{"/dev/shm"}; // in memory: the SDK waits for the disk at every write
    // Needs the path of folder, and http refers to it, so it has to stand between them.
    Local::Transport transport{folder.Path() + "/backend", time.Source()};
    Local::StandIn& backend = transport.Server;
    Kiln::HttpClient http{transport};
    Kiln::PreferencesStore preferences{folder.Path() + "/preferences.txt"};
    std::string logged;
    std::function<void(SpecialEventType)> onEvent; // may be empty
};

} // namespace Quorvel::Kestrun
