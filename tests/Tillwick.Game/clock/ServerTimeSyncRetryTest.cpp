#include "Tillwick.Game/clock/ServerTimeSyncRetry.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/Log.h"
#include "Kiln/http/FakeHttpTransport.h"
#include "Tillwick.Core/data/PassThroughtEncryptor.h"
#include "Tillwick.Game/clock/ServerTimeFetcher.h"
#include "Tillwick.Game/clock/ServerTimeRequest.h"
#include "Tillwick.Game/clock/UnbiasedTimeService.h"
#include "Tillwick.Game/config/TestTables.h"

namespace Quorvel::Tillwick {

struct Connection : IConnectionCheckService {
    Kiln::ReadOnlyProperty<bool> IsConnected() const override { return isConnected; }
    Kiln::Property<bool> isConnected;
};

class ServerTimeTest : public Kiln::EngineTest {
protected:
    ServerTimeTest() {
        tables.settings.Set("KestrunProductionServerHost", "time.test");
        settings = GameSettings(tables.settings);
        engine.AtFrameBegin([this] { http.Poll(); });
    }

    // Responds to the newest request.
    void Answer(Kiln::HttpResponse response) {
        transport.Answer(transport.sent.size() - 1, std::move(response));
        Frame();
    }

    const Kiln::LogSink log;
    TestTables tables;
    GameSettings settings;
    Kiln::FakeHttpTransport transport;
    Kiln::HttpClient http{transport};
    ServerTimeFetcher fetcher{http, settings};
};

TEST_F(ServerTimeTest, ClassifiesResponsesAndErrors) {
    using Kiln::HttpError;
    using enum ServerTimeResultKind;
    const std::pair<Kiln::HttpResponse, ServerTimeResult> cases[] = {
        {{.status = 200, .body = "637134336000000000\n"}, {Success, 637134336000000000}},
        {{.status = 200, .body = "637134335999999999"}, {InvalidResponse}},
        {{.status = 200, .body = "662380416000000000"}, {InvalidResponse}},
        {{.status = 200, .body = "abc"}, {InvalidResponse}},
        {{.status = 500, .body = "637134336000000000"}, {Failure}},
        {{.error = HttpError::Timeout}, {ConnectionError}},
        {{.error = HttpError::Connection}, {ConnectionError}},
        {{.error = HttpError::InvalidRequest}, {Failure}},
    };
    for (const auto& [response, expected] : cases) {
        std::vector<ServerTimeResult> results;
        const auto subscription =
            fetcher.Fetch().Subscribe([&](const ServerTimeResult& result) { results.push_back(result); });
        Answer(response);
        EXPECT_EQ(results, std::vector{expected}) << response.status << " " << response.body;
    }
    EXPECT_EQ(transport.sent.front().request.url, "https://time.test/time/now?v=1");
}

TEST_F(ServerTimeTest, AMissingUrlIsAConnectionError) {
    settings.TimeServiceUrl = "";
    std::optional<ServerTimeResult> result;
    const auto subscription =
        fetcher.Fetch().Subscribe([&](const ServerTimeResult& answer) { result = answer; });
    EXPECT_FALSE(result);
    Frame(2);
    EXPECT_EQ(result, ServerTimeResult{ServerTimeResultKind::ConnectionError});
    EXPECT_TRUE(transport.sent.empty());
}

class ServerTimeSyncRetryTest : public ServerTimeTest {
protected:
    const PassThroughtEncryptor encryptor;
    UnbiasedTimeService clock{encryptor};
    Connection connection;
    ServerTimeSyncRetry retry{clock, clock, fetcher, connection};
};

TEST_F(ServerTimeSyncRetryTest, AsksUntilTheTimeIsKnown) {
    retry.Begin();
    EXPECT_TRUE(transport.sent.empty());
    connection.isConnected.Set(true);
    connection.isConnected.Set(false);
    connection.isConnected.Set(true);
    EXPECT_EQ(transport.sent.size(), 1U); // one at a time
    Answer({.status = 500});
    EXPECT_TRUE(retry.IsRetrying());
    Play(61);
    EXPECT_EQ(transport.sent.size(), 2U);
    Answer({.status = 200, .body = std::to_string(time.UtcTicks())});
    EXPECT_TRUE(clock.IsServerTimeSyncedThisSession().Value());
    EXPECT_FALSE(retry.IsRetrying());
    Play(61);
    EXPECT_EQ(transport.sent.size(), 2U);
}

TEST_F(ServerTimeSyncRetryTest, StopsOnceAnotherServiceHasSetTheClock) {
    connection.isConnected.Set(true);
    retry.Begin();
    ASSERT_EQ(transport.sent.size(), 1U);
    clock.SyncFromServerTime(time.UtcTicks());
    EXPECT_FALSE(retry.IsRetrying());
    EXPECT_TRUE(transport.sent.front().isAborted);
}

} // namespace Quorvel::Tillwick
