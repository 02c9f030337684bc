/*
 * Runs the SDK against the backend through a TLS server on localhost, with real sockets and real
 * time. Answers reach the tasks only while frames are played, as the engine polls the HTTP client
 * at the start of a frame, so waiting means both sleeping and playing. The tests tell the backend
 * how to misbehave and check the status or error with which calls end. They also cover save
 * conflicts between devices, a restart of the server, a lack of file descriptors, and what remains
 * open after many sessions.
 */
#include "Kiln/http/NetworkTransport.h"
#include "Kiln/http/TestCertificate.h"
#include "Quorvel.Kestrun/SdkTest.h"
#include "Quorvel.Kestrun/api/ICloudSaveApi.h"
#include "Quorvel.Kestrun/api/IConfigApi.h"
#include "Quorvel.Kestrun/api/TimeApi.h"
#include "backend/TlsServer.h"

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <optional>
#include <sys/resource.h>
#include <thread>

namespace Quorvel::Kestrun {

using namespace std::chrono_literals;

// The SDK over the real network, with a server on this machine.
class OverTlsTest : public SdkTest {
protected:
    // The base class polls only its own http client, so the network client used here needs a poll
    // of its own.
    OverTlsTest() {
        engine.AtFrameBegin([this] { network.Poll(); });
    }

    // The real network, with a timeout that can be made short.
    class ImpatientNetwork : public Kiln::NetworkTransport {
    public:
        // The flag is read when a request starts, so changing it does not affect a request that is
        // already under way.
        void Start(int call, Kiln::HttpRequest request) override {
            if (isImpatient) request.timeout = 100ms;
            NetworkTransport::Start(call, std::move(request));
        }
        bool isImpatient = false;
    };

    // Replaces the address from Settings() with the port the server listens on now, so the server
    // must exist when this is called. Events go to calls only; onEvent of the base class is not
    // used.
    std::shared_ptr<KestrunSDK> Connect() {
        auto settings = Settings();
        settings.ProductionServerUrl = "localhost:" + std::to_string(server->Port());
        return KestrunSDK::Initialize(
            settings, {network, preferences, folder.Path() + "/token-key"}, [](const LogEventArgs&) {},
            [this](SpecialEventType event) { calls.push_back(Kiln::EnumText(event)); });
    }
    template <class T> void Wait(const Kiln::Task<T>& task) {
        // Gives up after 20,000 turns, which is at least 20 seconds of sleeping. The task may then
        // still be unfinished.
        for (int i = 0; i < 20'000 && !task.IsDone(); ++i) {
            std::this_thread::sleep_for(1ms);
            Play(0.05);
        }
    }
    template <class T> T Finish(const Kiln::Task<T>& task) {
        Wait(task);
        return task.Get();
    }
    // The status with which a call ends, or its error's type.
    template <class T> std::string OutcomeOf(const Kiln::Task<T>& task) {
        Wait(task);
        if (task.HasFailed()) return Kiln::ErrorTypeName(task.Error());
        // Some tasks hold the answer in a Result and others are the answer themselves. The choice
        // is made at compile time, because the branch that does not fit T would not compile.
        if constexpr (requires { task.Get().Result.ResponseStatus; })
            return std::to_string(task.Get().Result.ResponseStatus);
        else
            return std::to_string(task.Get().ResponseStatus);
    }

    const TrustedCertificate certificate; // made before the network starts
    // Optional, so that a test can destroy the server and start another. It is declared after the
    // certificate and so is destroyed before it.
    std::optional<Backend::TlsServer> server{std::in_place, backend, certificate};
    ImpatientNetwork transportToServer;
    Kiln::HttpClient network{transportToServer};
};

TEST_F(OverTlsTest, EveryCallEndsWhateverTheNetworkDoes) {
    const auto sdk = Connect();
    // The operations below need an account and a session, so the test stops here without them.
    ASSERT_EQ(OutcomeOf(sdk->Register("", "")), "200");
    ASSERT_EQ(OutcomeOf(sdk->Login("")), "200");
    const std::pair<std::string, std::function<std::string()>> operations[] = {
        {"login", [&] { return OutcomeOf(sdk->Login("")); }},
        {"save", [&] { return OutcomeOf(sdk->CloudSaveApi->Save("{}", "phone", false, "")); }},
        {"load", [&] { return OutcomeOf(sdk->CloudSaveApi->Load("phone")); }},
        {"campaigns", [&] { return OutcomeOf(sdk->ConfigApi->GetCampaigns("")); }},
        {"time", [&] { return OutcomeOf(sdk->TimeApi->GetTimeNow()); }},
        // A failed registration returns no status.
        {"register", [&] { return OutcomeOf(sdk->Register("", "")); }},
    };
    // Under these troubles an unreadable answer surfaces as an exception type, a cut connection as
    // status 0 and a timeout as 408.
    const std::pair<std::string, std::string> troubles[] = {
        {"well", "200"}, {"slow 0.05", "200"}, {"garbage", "FormatError"}, {"cut", "0"}, {"silent", "408"}};
    for (const auto& [trouble, expected] : troubles) {
        backend.Tell(trouble);
        // Only the silent backend needs the short timeout. The slow one must get the time to
        // answer with 200.
        transportToServer.isImpatient = trouble == "silent";
        for (const auto& [name, run] : operations)
            EXPECT_EQ(run(), name == "register" && trouble == "silent" ? "0" : expected)
                << name << ", " << trouble;
    }
}

// Both devices write the same player's save. A save from a device that has not seen the newest
// data ends with 409 and brings the stored data along.
TEST_F(OverTlsTest, SavesOfTwoPhonesConflictUntilResolved) {
    const auto sdk = Connect();
    Finish(sdk->Register("", ""));
    Finish(sdk->Login(""));
    auto& saves = *sdk->CloudSaveApi;
    EXPECT_EQ(Finish(saves.Save("first", "one", false, "")).ResponseStatus, 200);
    const auto conflict = Finish(saves.Save("second", "two", false, ""));
    EXPECT_EQ(conflict.ResponseStatus, 409);
    EXPECT_TRUE(conflict.IsConflict);
    EXPECT_EQ(conflict.Data, "first");
    // The third argument resolves the conflict in the same call. The stored data becomes "second",
    // and from now on phone "one" is the device that is behind.
    EXPECT_EQ(Finish(saves.Save("second", "two", true, "")).ResponseStatus, 200);
    EXPECT_EQ(Finish(saves.Load("one")).Data, "second");
    // Loading the save doesn't resolve the conflict.
    EXPECT_EQ(Finish(saves.Save("third", "one", false, "")).ResponseStatus, 409);
    EXPECT_EQ(Finish(saves.Resolve("one")).ResponseStatus, 200);
    EXPECT_EQ(Finish(saves.Save("third", "one", false, "")).ResponseStatus, 200);

    backend.Tell("forced");
    EXPECT_TRUE(Finish(saves.Save("fourth", "one", false, "")).ForceServer);
    EXPECT_EQ(Finish(saves.Resolve("one")).ResponseStatus, 200);
    EXPECT_EQ(Finish(saves.Save("fourth", "one", false, "")).ResponseStatus, 200);
}

TEST_F(OverTlsTest, TheSessionSurvivesARestartOfTheServer) {
    const auto sdk = Connect();
    Finish(sdk->Register("", ""));
    Finish(sdk->Login(""));
    // The delay leaves time to destroy the server after the save is stored but before the client
    // hears of it.
    backend.Tell("slow 60");
    const auto save = sdk->CloudSaveApi->Save("{}", "phone", false, "");
    const std::string stored = folder.Path() + "/backend/save.json";
    for (int i = 0; i < 5000 && !std::filesystem::exists(stored); ++i) // stored before the response is sent
        std::this_thread::sleep_for(1ms);
    // Read before the reset, which empties the optional. The new server must take the same port,
    // because the SDK keeps the address it was initialized with.
    const int port = server->Port();
    server.reset();
    // Status 0 says only that no answer came. The save itself is stored, as the Load at the end
    // shows.
    EXPECT_EQ(Finish(save).ResponseStatus, 0);

    // An hour passes on the test clock with no server to extend the session. The SDK must report
    // the expiry exactly once.
    time.Advance(3600);
    Play(10);
    EXPECT_EQ(calls, std::vector<std::string>{"SessionExpired"});
    backend.Tell("well");
    server.emplace(backend, certificate, port);
    // The extension goes through real sockets, so it takes real time as well as frames. The loop
    // ends when a second event has arrived.
    for (int i = 0; i < 1000 && calls.size() < 2; ++i) {
        std::this_thread::sleep_for(1ms);
        Play(0.1);
    }
    EXPECT_EQ(calls.back(), "SessionExtended");
    EXPECT_EQ(Finish(sdk->CloudSaveApi->Load("phone")).Data, "{}");
}

TEST_F(OverTlsTest, TheServerRespondsAgainAfterTooManyConnections) {
    using boost::asio::ip::tcp;
    const auto sdk = Connect();
    Finish(sdk->Register("", ""));
    boost::asio::io_context io;
    // Opened before the limit is lowered, since no new descriptor can be opened after that.
    tcp::socket client(io, tcp::v4());
    rlimit limit{};
    getrlimit(RLIMIT_NOFILE, &limit);
    // The limit holds for the whole process, and so for the server's accept too, while open
    // descriptors go on working. Keeping the hard limit allows the soft one to be raised again.
    const rlimit full{3, limit.rlim_max}; // fewer than are open already
    setrlimit(RLIMIT_NOFILE, &full);
    // Succeeds although the server cannot accept, because the kernel completes connections to a
    // listening socket by itself.
    client.connect({boost::asio::ip::address_v4::loopback(), static_cast<std::uint16_t>(server->Port())});
    std::this_thread::sleep_for(50ms); // the server fails to accept the connection
    setrlimit(RLIMIT_NOFILE, &limit);
    EXPECT_EQ(OutcomeOf(sdk->Login("")), "200");
}

TEST_F(OverTlsTest, SessionsLeaveNoFilesAndThreadsOpen) {
    // Counts the entries of a directory in which each open descriptor or thread has one. Reading
    // "fd" takes a descriptor itself, but it does so in both counts.
    const auto count = [](const char* things) {
        const std::filesystem::directory_iterator all(std::string("/proc/self/") + things);
        return std::distance(begin(all), end(all));
    };
    // A first session runs before counting, so that whatever is opened once and kept is already in
    // the numbers.
    Finish(Connect()->Register("", ""));
    const auto files = count("fd");
    const auto threads = count("task");
    for (int session = 0; session < 50; ++session) {
        const auto sdk = Connect();
        ASSERT_EQ(OutcomeOf(sdk->Login("")), "200");
        sdk->Dispose();
    }
    EXPECT_LE(count("fd"), files + 4); // the last connection may be closing
    EXPECT_EQ(count("task"), threads);
}

} // namespace Quorvel::Kestrun
