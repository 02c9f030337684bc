#include "Quorvel.Kestrun/analytics/KestrunAnalytics.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/Text.h"
#include "Kiln/http/TestCertificate.h"
#include "Quorvel.Kestrun/SdkTest.h"
#include "Quorvel.Kestrun/websocket/EchoServer.h"
#include "Quorvel.Kestrun/websocket/WebsocketService.h"

#include <gmock/gmock.h>

#include <optional>
#include <thread>

namespace Quorvel::Kestrun {

// Analytics events, sent in requests unless a test allows the websocket.
class KestrunAnalyticsTest : public SdkTest {
protected:
    KestrunSettings AnalyticsSettings() const {
        auto settings = Settings(KestrunServices::Websocket | KestrunServices::Analytics);
        settings.EnableAnalyticsDiagnostics = true;
        // The websocket service is enabled, but events must not use it, as Arrived sees only
        // requests.
        settings.ForceHttpOnlyAnalytics = true;
        return settings;
    }
    void Begin() { Begin(AnalyticsSettings()); }
    void Begin(KestrunSettings settings) {
        sdk = Start(std::move(settings));
        Await(sdk->Register("", ""));
        Await(sdk->Login(""));
    }
    // Also called from other threads, so it must touch nothing here but sdk.
    void Add(const std::string& name, int count = 1) {
        for (int i = 0; i < count; ++i)
            (void)sdk->Analytics->AddMessage({.Type = name, .PlayerId = sdk->GetPlayerID()});
    }
    // Returns the number of events in each request since the last time.
    std::string Arrived() {
        const auto file = folder.Path() + "/backend/events.jsonl";
        if (!std::filesystem::exists(file)) return "";
        std::string counts;
        for (const auto& line : Kiln::Split(Kiln::ReadFile(file), '\n')) {
            if (line.empty()) continue;
            const auto request = Kiln::Json::Parse(line);
            const auto* events = request.Find("events");
            // A batch has a list of events, while a request without one counts as a single event.
            // Batches of 20 and 5 give "20 5 ".
            counts += std::to_string(events ? events->Items().size() : 1) + " ";
        }
        // Removed so that the next call counts only what arrives after this one.
        std::filesystem::remove(file);
        return counts;
    }

    const Kiln::LogSink engineLog;
    std::shared_ptr<KestrunSDK> sdk;
};

TEST_F(KestrunAnalyticsTest, GathersEventsForOneRequest) {
    Begin();
    Add("tap", 5);
    // Five events do not fill a request, so they wait: none has arrived after 2.5, all have after
    // 4.5.
    Play(2.5);
    EXPECT_EQ(Arrived(), "");
    Play(2);
    EXPECT_EQ(Arrived(), "5 ");
    // The first 20 fill a request and leave early. The other 5 wait as before.
    Add("tap", 25);
    Play(1.5);
    EXPECT_EQ(Arrived(), "20 "); // a full request does not wait
    Play(4);
    EXPECT_EQ(Arrived(), "5 ");
}

TEST_F(KestrunAnalyticsTest, AnyThreadMayAddEvents) {
    Begin();
    {
        // The end of the block joins the threads, so all 4 * 45 + 20 = 200 events are added before
        // time moves on. They fill ten requests of 20.
        std::vector<std::jthread> others;
        for (int i = 0; i < 4; ++i)
            others.emplace_back([this] { Add("tap", 45); });
        Add("tap", 20);
    }
    Play(15);
    std::string ten;
    for (int i = 0; i < 10; ++i)
        ten += "20 ";
    EXPECT_EQ(Arrived(), ten);
}

TEST_F(KestrunAnalyticsTest, KeepsEventsUnlessTheBackendRefusesThem) {
    Begin();
    // The second value is what arrives once the backend is well again: "1 " if the event was kept
    // and sent again, nothing if it was given up.
    const std::pair<std::string, std::string> cases[] = {
        {"status 401", "1 "}, {"silent", "1 "}, {"cut", "1 "}, {"garbage", "1 "}, {"status 500", ""}};
    for (const auto& [trouble, later] : cases) {
        backend.Tell(trouble);
        Add("tap");
        Play(40);
        // Discards what the backend may have stored during the trouble, so that only a later
        // delivery is counted.
        Arrived();
        backend.Tell("well");
        Play(60);
        EXPECT_EQ(Arrived(), later) << trouble;
    }
}

TEST_F(KestrunAnalyticsTest, EventsAreSentAtOnceThroughAnOpenWebsocket) {
    const TrustedCertificate certificate;
    std::optional<EchoServer> server(std::in_place, certificate);
    auto settings = AnalyticsSettings();
    settings.ForceHttpOnlyAnalytics = false;
    settings.ProductionServerUrl = "localhost:" + std::to_string(server->Port());
    // The settings now name the echo server's address. Plain requests still go through transport,
    // which gets the same host name.
    transport.Host = "localhost";
    Begin(settings);
    // Sleeps as well as plays, because the websocket works in real time. It fails the test after
    // 5000 turns.
    const auto until = [this](auto isSo) {
        for (int i = 0; i < 5000 && !isSo(); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Play(0.01);
        }
        EXPECT_TRUE(isSo());
    };
    until([&] { return sdk->Websocket->State() == WebsocketState::Open; });
    const auto isSent = [&] {
        return logged.find("Sent event through websocket. Sent count: 1/1") != std::string::npos;
    };
    Add("tap");
    until(isSent);
    // Without this, the message about the first event would satisfy the second wait.
    logged.clear();
    std::jthread([this] { Add("tap"); }).join();
    until(isSent);
    server.reset();
    until([&] { return sdk->Websocket->State() != WebsocketState::Open; });
    // With the websocket closed, the event goes out in a request. The single "1 " also shows that
    // the two earlier events were not sent in requests as well.
    Add("tap");
    Play(5);
    EXPECT_EQ(Arrived(), "1 ");
    const auto trace = Kiln::ReadFile(folder.Path() + "/analytics-diagnostics.jsonl");
    for (const std::string stage : {"send_attempt", "socket_write_completed"})
        EXPECT_THAT(trace, testing::ContainsRegex(stage + "\".*\"loggedIn\":true,\"paused\":false")) << stage;
}

TEST_F(KestrunAnalyticsTest, EventsOutliveTheGame) {
    Begin();
    Add("tap", 2);
    engine.SetPaused(true);
    Add("dropped");
    engine.SetPaused(false);
    const auto mine = sdk->GetPlayerID();
    sdk->SwitchAccount("other");
    Add("the other player's");
    Play(2);
    // Stands for a restart of the game: a new SDK on the same folder returns to the first player
    // and sends the two events left behind.
    sdk = Start(AnalyticsSettings());
    sdk->SwitchAccount(mine);
    Await(sdk->Login(""));
    Play(10);
    // Neither the event added during the pause nor the other player's event is among them.
    EXPECT_EQ(Arrived(), "2 ");

    const auto trace = Kiln::ReadFile(folder.Path() + "/analytics-diagnostics.jsonl");
    for (const char* stage : {"collected", "discarded", "paused", "queue_closed", "queue_opened",
                              "processing_deferred", "discard_selected", "server_accepted", "dequeued"})
        EXPECT_NE(trace.find("\"stage\":\"" + std::string(stage) + "\""), std::string::npos) << stage;
    // The trace must not contain the player's id in plain text.
    EXPECT_EQ(trace.find(mine), std::string::npos);
}

} // namespace Quorvel::Kestrun
