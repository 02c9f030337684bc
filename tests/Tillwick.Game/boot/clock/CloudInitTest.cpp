/*
 * Checks that CloudInit finishes its part of the loading whether the time server succeeds, reports
 * a failure or breaks off with an error. Each case feeds a prepared answer through a fake server,
 * plays one frame and then looks at the published progress and at the clock.
 */
#include "Tillwick.Game/boot/clock/CloudInit.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/Error.h"
#include "Kiln/base/Log.h"
#include "Tillwick.Core/data/EncryptorImpl.h"
#include "Tillwick.Game/config/TestTables.h"

namespace Quorvel::Tillwick {

struct GivenTime : IServerTimeFetcher {
    Kiln::Stream<ServerTimeResult> Fetch() override { return answer; }
    Kiln::Stream<ServerTimeResult> answer;
};

using CloudInitTest = Kiln::EngineTest;

TEST_F(CloudInitTest, ItIsOverWhateverTheServerSays) {
    const Kiln::LogSink log;
    const TestTables tables;
    const EncryptorImpl encryptor(tables.settings.Text("EncryptionKey"));
    const ServerTimeResult present{ServerTimeResultKind::Success, time.UtcTicks()};
    // The flag tells whether the answer should leave the clock synced; only the successful one
    // does.
    const std::pair<Kiln::Stream<ServerTimeResult>, bool> answers[] = {
        {Kiln::Just(ServerTimeResult{ServerTimeResultKind::Failure}), false},
        {Kiln::Failing<ServerTimeResult>(std::make_exception_ptr(Kiln::Error("no network"))), false},
        {Kiln::Just(present), true},
    };
    for (const auto& [answer, setsTheClock] : answers) {
        // Each case needs a new clock, or the sync of one could show up in the next.
        UnbiasedTimeService clock(encryptor);
        GivenTime server;
        server.answer = answer;
        auto& start = engine.world.Make("Start").AddComponent<CloudInit>();
        start.Init(server, clock);
        std::vector<float> progress;
        const auto subscription =
            start.cloudSyncResolved.Subscribe([&](float percent) { progress.push_back(percent); });
        Frame();
        // Exactly one value, 70, is expected even after an error, so a bad connection can't hold
        // up the start.
        EXPECT_EQ(progress, std::vector{70.0F});
        EXPECT_EQ(clock.IsServerTimeSyncedThisSession().Value(), setsTheClock);
    }
}

} // namespace Quorvel::Tillwick
