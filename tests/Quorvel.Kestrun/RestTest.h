/*
 * Provides the base for tests of the REST services, with a fake transport in place of a network. A
 * call leaves its request in transport.sent, where the test reads it and answers it. The fixture
 * is also the session manager that the session-aware service asks for the player and token, so a
 * test changes the login state by setting a field.
 */
#pragma once

#include "Kiln/TestEngine.h"
#include "Kiln/base/Log.h"
#include "Kiln/http/FakeHttpTransport.h"
#include "Kiln/http/HttpClient.h"
#include "Quorvel.Kestrun/core/ISessionManager.h"
#include "Quorvel.Kestrun/core/KestrunSdkHost.h"
#include "Quorvel.Kestrun/core/LoggerService.h"
#include "Quorvel.Kestrun/rest/SessionAwareApiService.h"

namespace Quorvel::Kestrun {

// The REST layer for a player who is logged in. The test answers the requests.
class RestTest : public Kiln::EngineTest, public ISessionManager {
protected:
    RestTest() {
        engine.AtFrameBegin([this] { http.Poll(); });
    }
    ~RestTest() override { KestrunSdkHost::Release(host); }

    bool IsLoggedIn() const override { return isLoggedIn; }
    const std::string& PlayerId() const override { return playerId; }
    const std::string& Token() const override { return token; }

    // "POST /path?v=1 {body}"
    std::string NewestRequest() const {
        const Kiln::HttpRequest& request = transport.sent.back().request;
        return request.method + " " + request.url.substr(std::string("https://host").size()) +
               (request.body ? " " + *request.body : "");
    }
    // Answers the newest request.
    void Answer(Kiln::HttpResponse response) {
        transport.Answer(transport.sent.size() - 1, std::move(response));
        // The task gets the answer only when a frame polls http.
        Play(0.1);
    }

    Kiln::FakeHttpTransport transport;
    Kiln::HttpClient http{transport};
    const Kiln::LogSink engineLog;
    std::string logged;
    // Declared after logged, so it is destroyed before the string that its callback writes to.
    const Kiln::Subscription log =
        LoggerService::OnLogEvent([this](const LogEventArgs& entry) { logged += entry.Message + "\n"; });
    std::shared_ptr<KestrunSdkHost> host = KestrunSdkHost::Acquire();
    ApiService service{http, "host", *host};
    SessionAwareApiService sessionService{service, *this};
    bool isLoggedIn = true;
    std::string playerId = "private-id";
    std::string token = "secret-token";
};

} // namespace Quorvel::Kestrun
