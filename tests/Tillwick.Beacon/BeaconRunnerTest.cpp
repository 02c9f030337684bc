/*
 * Tests how analytics events are collected, sent in batches and kept until the server has answered
 * for them. A fake transport records the requests; the tests answer the newest one by hand and
 * then let time pass, because the HTTP client is polled at the start of each frame. Events carry
 * running numbers, so a request can be checked by the numbers in it. Restart replaces the runner
 * but keeps the data folder, which shows what outlives the process.
 */
#include "Tillwick.Beacon/BeaconRunner.h"

#include "Kiln/TestEngine.h"
#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/Random.h"
#include "Kiln/base/Settings.h"
#include "Kiln/base/TemporaryFolder.h"
#include "Kiln/http/FakeHttpTransport.h"

namespace Quorvel::Tillwick {

class BeaconRunnerTest : public Kiln::EngineTest {
protected:
    BeaconRunnerTest() {
        Kiln::ApplicationFacts::Current().dataPath = folder.Path();
        settings.Set("BeaconHost", "office.test");
        settings.Set("BeaconSigningWord", "word");
        engine.AtFrameBegin([this] { http.Poll(); });
        Restart();
    }
    ~BeaconRunnerTest() override { Kiln::ApplicationFacts::Current() = facts; }

    // The game is killed and starts again.
    void Restart() {
        // The old runner must be gone before the new one is built. With the assignment below
        // alone, the new one would be constructed while the old one still lives.
        runner = nullptr;
        runner = std::make_unique<BeaconRunner>(http, settings);
    }
    void Add(int count) {
        for (int i = 0; i < count; ++i) {
            Kiln::Json event(Kiln::Json::Kind::Object);
            event.Add("number", ++added);
            // An event field without a value; SimultaneousEventsAreNumberedInOrder checks that it
            // is left out of the request.
            event.Add("nothing", {});
            runner->AddMessage(event);
        }
    }
    // Waits, then returns the numbers of the events in the newest request. Empty if there was none.
    std::string SentAfter(double seconds) {
        const auto before = transport.sent.size();
        Play(seconds);
        // Only the newest request is read, so if several go out in this time the earlier ones are
        // not seen.
        if (transport.sent.size() == before) return "";
        std::string numbers;
        const auto events = Kiln::Json::Parse(*transport.sent.back().request.body);
        for (const auto& event : events.Items())
            numbers += std::to_string(event.Find("number")->Integer()) + " ";
        return numbers;
    }
    void Answer(int status, const std::string& body) {
        // Needs at least one sent request, as the index is the count minus one.
        transport.Answer(transport.sent.size() - 1, {.status = status, .body = body});
    }

    // Copied before the constructor body changes the shared facts, so that the destructor can put
    // them back for other tests.
    const Kiln::ApplicationFacts facts = Kiln::ApplicationFacts::Current();
    const Kiln::TemporaryFolder folder;
    const Kiln::LogSink log;
    Kiln::Settings settings;
    Kiln::FakeHttpTransport transport;
    Kiln::HttpClient http{transport};
    std::unique_ptr<BeaconRunner> runner;
    int added = 0;
};

TEST_F(BeaconRunnerTest, EventsStayUntilTheServerSendsTheirStatus) {
    Add(2);
    // New events wait about 3 seconds for company: nothing has gone after 2.9, but both have after
    // 3.1. Events left from an earlier run go out at once.
    EXPECT_EQ(SentAfter(2.9), "");
    EXPECT_EQ(SentAfter(0.2), "1 2 ");
    Restart();
    EXPECT_EQ(SentAfter(0.1), "1 2 ");
    // The map sorts by status, so the order is 0, 200, 500. After each failure the same events are
    // sent again about 60 seconds later: not within 59, but within 61.
    for (const auto& [status, body] : std::map<int, std::string>{{500, "[]"}, {200, "<html>"}, {0, ""}}) {
        Answer(status, body);
        EXPECT_EQ(SentAfter(59), "");
        EXPECT_EQ(SentAfter(2), "1 2 ") << status;
    }
    EXPECT_TRUE(
        log.Has(Kiln::LogLevel::Exception, "Sending events to Beacon server failed with error: status 500."));
    Add(1);
    EXPECT_EQ(SentAfter(10), "");        // there is no response to the last request yet
    Answer(200, R"([{"status":true}])"); // the response leaves out the second event
    EXPECT_EQ(SentAfter(0.1), "2 3 ");
    // A status of false removes its event just as true does, and the surplus third one does no
    // harm. Nothing is left to send, even after a restart.
    Answer(200, R"([{"status":false},{"status":true},{"status":true}])"); // one status too many
    EXPECT_EQ(SentAfter(100), "");
    Restart();
    EXPECT_EQ(SentAfter(100), "");
}

TEST_F(BeaconRunnerTest, ManyEventsGoInBatchesAndWaitForANetwork) {
    Kiln::ApplicationFacts::Current().isNetworkReachable = [] { return false; };
    Add(21);
    EXPECT_EQ(SentAfter(10), "");
    Kiln::ApplicationFacts::Current().isNetworkReachable = [] { return true; };
    // A request holds at most 20 events, so number 21 stays behind until this one is answered.
    EXPECT_EQ(SentAfter(15), "1 2 3 4 5 6 7 8 9 10 11 12 13 14 15 16 17 18 19 20 ");
    Add(1);
    std::string accepted = "[";
    for (int i = 0; i < 20; ++i)
        accepted += std::string(i ? "," : "") + R"({"status":true})";
    Answer(200, accepted + "]");
    EXPECT_EQ(SentAfter(0.1), "21 22 ");
    Answer(200, R"([{"status":true},{"status":true}])");
    // These 20 fill a batch and leave within 0.1 seconds instead of waiting about 3.
    Add(20); // a full request doesn't wait
    EXPECT_TRUE(SentAfter(0.1).starts_with("23 24 "));
}

TEST_F(BeaconRunnerTest, SimultaneousEventsAreNumberedInOrder) {
    // No time passes between the two events, so their order number has to tell them apart.
    Add(2);
    Play(3.1);
    const auto sent = Kiln::Json::Parse(*transport.sent.back().request.body).Items();
    EXPECT_EQ(sent[0].Find("event_ts")->Integer(), 1898596800000);
    EXPECT_EQ(sent[0].Find("event_order")->Integer(), 0);
    EXPECT_EQ(sent[1].Find("event_order")->Integer(), 1);
    EXPECT_EQ(sent[0].Find("nothing"), nullptr);
}

TEST_F(BeaconRunnerTest, TheAddressIsSigned) {
    // The signed part depends on random numbers; a fixed seed makes the expected address
    // repeatable.
    Kiln::Random::Shared() = Kiln::Random(1);
    EXPECT_EQ(runner->SignedUrl(), "https://office.test/api_v2/postEvents?344BL0S24XW7GEV/AND0RKJOAQ==");
}

} // namespace Quorvel::Tillwick
