/*
 * Runs the websocket service against a real local server and checks sending, receiving, closing
 * and reconnecting. The server works in real time on its own thread, while the service's waits
 * pass in game time. The tests therefore wait for conditions with Until, and skip long waits with
 * Play. Many steps are seen only through the log, which is cleared after each match.
 */
#include "Quorvel.Kestrun/websocket/WebsocketService.h"

#include "Kiln/http/TestCertificate.h"
#include "Kiln/json/JsonTable.h"
#include "Quorvel.Kestrun/RestTest.h"
#include "Quorvel.Kestrun/websocket/EchoServer.h"

#include <optional>
#include <thread>

namespace Quorvel::Kestrun {

using namespace std::chrono_literals;

class WebsocketServiceTest : public RestTest {
protected:
    // Runs frames until the condition holds. Game time runs ten times as fast as real time, or not at all if
    // the step is 0.
    template <class Test> void Until(Test isSo, double step = 0.01) {
        // Gives up after 10,000 rounds, at least 10 s of real time. The sleep gives the server's
        // thread a chance to answer between frames.
        for (int i = 0; i < 10'000 && !isSo(); ++i) {
            std::this_thread::sleep_for(1ms);
            Play(step);
        }
        EXPECT_TRUE(isSo());
    }
    void UntilLogged(const std::string& text) {
        Until([&] { return logged.find(text) != std::string::npos; });
        // Drops everything logged so far, so the next call can't match an old line. Texts must be
        // awaited in the order in which they appear.
        logged.clear();
    }
    Kiln::Task<bool> BeginToSend(const std::string& subType) {
        return websocket.SendMessage({playerId, "websocket", subType, Kiln::Json::Parse(R"({"Date":5})")});
    }
    bool Send(const std::string& subType) {
        const auto send = BeginToSend(subType);
        Until([&] { return send.IsDone(); });
        return send.Get();
    }

    const TrustedCertificate certificate;
    // Optional, so that a test can stop the server and start another. It stands before the
    // websocket, which needs its port.
    std::optional<EchoServer> server{std::in_place, certificate};
    WebsocketService websocket{"localhost:" + std::to_string(server->Port()), *this, *host};
    std::vector<WebsocketMessage> messages;
    // Declared after the websocket and the list, so it ends before either of them is destroyed.
    const Kiln::Subscription receiving = websocket.MessageReceived().Subscribe(
        [this](const WebsocketMessage& message) { messages.push_back(message); });
    int greetings = 0;
    const Kiln::Subscription greeting =
        websocket.WebsocketConnected().Subscribe([this](bool) { ++greetings; });
};

TEST_F(WebsocketServiceTest, ExchangesMessages) {
    EXPECT_FALSE(Send("too early"));
    playerId = "private/id";
    websocket.Connect();
    websocket.Connect();
    Until([this] { return greetings > 0; });
    // The slash in the id is encoded, so the id stays one part of the path.
    EXPECT_EQ(server->Asked(), "/websocket/ws/private%2Fid secret-token");
    EXPECT_EQ(websocket.State(), WebsocketState::Open);
    EXPECT_TRUE(Send("hello"));
    Until([this] { return !messages.empty(); });
    EXPECT_EQ(messages[0].PlayerId, "private/id");
    EXPECT_EQ(messages[0].SubType, "hello");
    EXPECT_EQ(Kiln::FromJson<WebsocketActionMessage>(messages[0].Message).Date, 5);
    EXPECT_EQ(logged.find("private/id"), std::string::npos);

    (void)websocket.SendMessage({playerId, "news", "", {}});
    // The server sends this message back too, but without a parser for its type it is only logged.
    // That is why one message is counted at the end.
    UntilLogged("Message parser not implemented for message type news");
    const auto closing = websocket.Close();
    Until([&] { return closing.IsDone(); });
    EXPECT_TRUE(closing.Get());
    // The server's thread notes the ending in its own time, perhaps after Close is done.
    Until([this] { return server->Ending() == "1000 Closing"; });
    EXPECT_EQ(websocket.State(), WebsocketState::None);
    EXPECT_EQ(messages.size(), 1U);
}

TEST_F(WebsocketServiceTest, AMessageThatHasWaitedTooLongIsNotSentLater) {
    websocket.Connect();
    Until([this] { return greetings == 1; });
    (void)BeginToSend("first");
    const auto late = BeginToSend("late");
    // A single frame of 11 s: "late" is still queued behind "first" when its time runs out. It
    // must then be dropped, and not follow once the queue moves on.
    engine.RunFrame(11); // the first message is still being sent
    Until([&] { return late.IsDone(); });
    EXPECT_FALSE(late.Get());
    EXPECT_TRUE(Send("next"));
    Until([this] { return !messages.empty() && messages.back().SubType == "next"; });
    // These are "first" and "next".
    EXPECT_EQ(messages.size(), 2U);
}

TEST_F(WebsocketServiceTest, ConnectsAgain) {
    websocket.Connect();
    Until([this] { return greetings == 1; });
    EXPECT_TRUE(Send("bye"));
    UntilLogged("Connection lost, reconnecting");
    Until([this] { return greetings == 2; });

    // The service keeps the address it was made with, so the new server must listen on the same
    // port.
    const int port = server->Port();
    server.reset();
    UntilLogged("Websocket receive loop ended: ");
    Play(20); // some attempts fail meanwhile
    server.emplace(certificate, port);
    Until([this] { return greetings == 3; });

    websocket.Dispose();
    // Connecting after Dispose has no effect, as the failed Send below shows.
    websocket.Connect();
    Until([this] { return server->Ending() == "1000 Closing"; });
    EXPECT_FALSE(Send("too late"));
}

TEST_F(WebsocketServiceTest, ConnectsAgainHoweverSoonTheServerHangsUp) {
    websocket.Connect();
    Until([this] { return greetings == 1; });
    server->HangUp();
    // The server waits for a message and notices HangUp only after it, so "bye" ends this
    // connection. Later ones are closed right after the greeting.
    EXPECT_TRUE(Send("bye"));
    for (int i = 0; i < 3; ++i) {
        UntilLogged("Connection lost, reconnecting");
        // Each connection did succeed, so the count of attempts starts at 1 every time.
        UntilLogged("Websocket connect attempt 1.");
        // With a step of 0, no wait in game time can run out before the change of state is seen.
        Until([this] { return websocket.State() > WebsocketState::Open; }, 0);
    }
}

TEST_F(WebsocketServiceTest, ClosesWhenTheServerFallsSilent) {
    websocket.Connect();
    Until([this] { return greetings == 1; });
    // The server says nothing after its greeting. 59 s stay just below the limit of 60 s, and 2
    // more pass it.
    Play(59);
    EXPECT_EQ(websocket.State(), WebsocketState::Open);
    Play(2);
    UntilLogged("Ping timeout reached (60s)");
    Until([this] { return server->Ending() == "1000 Closing"; });
}

TEST_F(WebsocketServiceTest, WaitsLongerAfterEachFailure) {
    server.reset();
    websocket.Connect();
    // In milliseconds: the wait doubles after each failure until it reaches 30 s, where it stays.
    for (const int expected : {2000, 4000, 8000, 16000, 30000, 30000}) {
        Until([this] { return logged.find(" ms...") != std::string::npos; });
        // 12 is the length of "Retrying in "; stoi then reads up to the space after the number.
        const auto place = logged.find("Retrying in ") + 12;
        const int delay = std::stoi(logged.substr(place));
        // The wait may differ by a tenth, so the first one may be 1800 to 2200 ms.
        EXPECT_NEAR(delay, expected, expected / 10);
        logged.clear();
        // Passes exactly the announced wait, so that the next attempt begins and fails.
        Play(delay / 1000.0);
    }
}

} // namespace Quorvel::Kestrun
