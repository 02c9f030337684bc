/*
 * Checks how a request turns into an address, headers and a body, and how the service repeats,
 * fails and logs it. The transport records what is sent, and a test answers each request by its
 * index. Waits pass in game time through Play, so the tests can compare them to the second. Calls
 * through sessionService also need a logged-in player, whose id and token they get from the
 * fixture.
 */
#include "Quorvel.Kestrun/rest/ApiService.h"

#include "Quorvel.Kestrun/RestTest.h"

namespace Quorvel::Kestrun {

using namespace std::chrono_literals;
using Kiln::HttpError;

TEST(ApiRequest, BuildsTheAddress) {
    EXPECT_EQ(GetApiRequest("time/now").CreateQueryUrl("host"), "https://host/time/now?v=1");
    EXPECT_EQ(GetApiRequest("/time/now").CreateQueryUrl("host"), "https://host/time/now?v=1");
    // A slash is added only where the path has none in front, so "//x" keeps both of its own.
    EXPECT_EQ(GetApiRequest("//x").CreateQueryUrl("host"), "https://host//x?v=1");

    // Values fill the placeholders by position. The plain string is percent-encoded, so its slash
    // and question mark can't split the path or start a query. The PrivateId is sent in full but
    // reads "***" in ApiEndpoint.
    PostApiRequest request("/friends/{0}/gifts/{1}", {std::string("a/b?c"), PrivateId("pid")});
    request.AddQueryParameter("a", "1");
    // Encoding works on UTF-8 bytes: the two bytes of "é" become %C3%A9, a space becomes %20 and
    // "~" stays.
    request.AddQueryParameter("b", "x y\xC3\xA9~");
    request.SetApiVersion(2);
    EXPECT_EQ(request.CreateQueryUrl("host"),
              "https://host/friends/a%2Fb%3Fc/gifts/pid?a=1&b=x%20y%C3%A9~&v=2");
    EXPECT_EQ(request.ApiEndpoint(), "/friends/a%2Fb%3Fc/gifts/***");
    EXPECT_THROW(request.AddQueryParameter("a", "2"), Kiln::KeyError);
    // Percent-encoding leaves dots alone, so ".." would still mean the parent path; the
    // constructor refuses it.
    EXPECT_THROW(GetApiRequest("/friends/{0}", {std::string("..")}), Kiln::ArgumentError);
}

class ApiServiceTest : public RestTest {
protected:
    // Returns how a call with these responses ends, and after how many seconds.
    std::string Run(ResilienceStrategy strategy, const std::vector<Kiln::HttpResponse>& answers) {
        // Empties the record so that the index of a request is also the index of its answer.
        transport.sent.clear();
        const double start = time.Source().monotonicSeconds();
        const auto call = service.ExecuteRequest(GetApiRequest("/time/now"), "", strategy);
        // Gives up after 2000 steps of 0.05 s, or 100 s of game time, so a call that never ends
        // can't hang the test.
        for (int i = 0; i < 2000 && !call.IsDone(); ++i) {
            const std::size_t sent = transport.sent.size();
            // Answers each new request once. A request beyond the end of the list gets no answer.
            if (sent > 0 && sent <= answers.size() && sent > answered) {
                transport.Answer(sent - 1, answers[sent - 1]);
                answered = sent;
            }
            Play(0.05);
        }
        // The next run counts its requests from zero again; with the old count, its first ones
        // would stay unanswered.
        answered = 0;
        // Rounding hides the few steps of 0.05 s that pass besides the waits.
        const double seconds = std::round(time.Source().monotonicSeconds() - start);
        const std::string end = " after " + std::to_string(static_cast<int>(seconds)) + " s";
        if (!call.HasFailed()) return std::to_string(call.Get().ResponseStatus) + end;
        return Kiln::ErrorText(call.Error()) + end;
    }

    std::size_t answered = 0;
};

TEST_F(ApiServiceTest, RetriesErrorsThatMayPass) {
    const Kiln::HttpResponse timeout{.error = HttpError::Timeout};
    // Three attempts in all, with 2 s before the second and 4 s before the third: the 6 s of the
    // first two cases.
    const ResilienceStrategy thrice{3, 2, 5s};
    struct Case {
        ResilienceStrategy strategy;
        std::vector<Kiln::HttpResponse> answers;
        std::string end;
    };
    // Timeouts and the statuses 500, 502, 503 and 504 lead to another attempt while one is left.
    // The other errors here end the call at once. When the attempts run out, the last answer
    // decides the error; with no attempts allowed, nothing is sent and the status is 0.
    const Case cases[] = {
        {thrice, {{.status = 503}, {.status = 502}, {.status = 200}}, "200 after 6 s"},
        {thrice,
         {{.status = 500}, {.status = 500}, {.status = 504}},
         "KestrunApiException: (GatewayTimeout):  after 6 s"},
        {thrice, {{.status = 404, .body = "no"}}, "KestrunApiException: (NotFound): no after 0 s"},
        {thrice, {{.status = 501}}, "KestrunApiException: (NotImplemented):  after 0 s"},
        {thrice, {{.status = 301}}, "KestrunApiException: (MovedPermanently):  after 0 s"},
        {thrice, {{.error = HttpError::Connection}}, "KestrunApiException: (0):  after 0 s"},
        {{2, 2, 10s}, {timeout, {.status = 500}}, "KestrunApiException: (InternalServerError):  after 2 s"},
        {{1, 0, 5s},
         {timeout},
         "KestrunApiException: (RequestTimeout): Timeout occurred when making request to /time/now after 1 "
         "attempt(s)"
         " after 0 s"},
        {{0, 2, 5s}, {}, "0 after 0 s"},
    };
    for (const auto& [strategy, answers, end] : cases) {
        EXPECT_EQ(Run(strategy, answers), end);
        // Equal counts show that no request followed the answer that ended the call.
        EXPECT_EQ(transport.sent.size(), answers.size()) << end;
    }
}

TEST_F(ApiServiceTest, SendsHeadersAndBodies) {
    PostApiRequest post("/x");
    post.AddHeader("Empty", " ");
    // Names are compared without regard to case, so this header keeps the token from being added
    // as "Authorization".
    post.AddHeader("authorization", "other");
    // An empty value is written as null, and 10.0 keeps its decimal, unlike the integer 10.
    post.SetRequestBody({{"a", {}}, {"b", 10}, {"c", 10.0}});
    (void)service.ExecuteRequest(post, "token", {1, 0, 5s});
    (void)service.ExecuteRequest(GetApiRequest("/x"), "token", {1, 0, 5s});
    (void)service.ExecuteRequest(DeleteApiRequest("/x"), " ", {1, 0, 5s});
    const Kiln::HttpHeaders::value_type json{"Content-Type", "application/json"};
    const auto& sent = transport.sent;
    EXPECT_EQ(sent[0].request.headers, (Kiln::HttpHeaders{{"authorization", "other"}, json}));
    EXPECT_EQ(sent[0].request.body, R"({"a":null,"b":10,"c":10.0})");
    EXPECT_EQ(sent[1].request.headers, (Kiln::HttpHeaders{{"Authorization", "token"}}));
    EXPECT_EQ(sent[1].request.body, std::nullopt);
    // The blank token adds no header. Unlike GET, DELETE has a content type and a body, though an
    // empty one.
    EXPECT_EQ(sent[2].request.headers, Kiln::HttpHeaders{json});
    EXPECT_EQ(sent[2].request.body, "");
}

TEST_F(ApiServiceTest, CallsNeedASession) {
    const auto request = [](const std::string& id) { return GetApiRequest("/config/{0}", {PrivateId(id)}); };
    const auto first = sessionService.ExecuteRequest(request, {3, 2, 5s});
    token = "renewed";
    transport.Answer(0, {.status = 500});
    // Longer than the 2 s before the second attempt.
    Play(3);
    EXPECT_EQ(transport.sent.at(1).request.url, "https://host/config/private-id?v=1");
    EXPECT_EQ(transport.sent.at(1).request.headers[0].second, "secret-token"); // retries keep the old token

    // Without a session the call fails at once and sends nothing, so the count below stays at 2.
    isLoggedIn = false;
    const auto second = sessionService.ExecuteRequest(request, {3, 2, 5s});
    EXPECT_EQ(Kiln::ErrorMessage(second.Error()), "Can't make request without valid session");
    EXPECT_EQ(transport.sent.size(), 2U);
}

TEST_F(ApiServiceTest, TheLogContainsNoSecrets) {
    // This switch is shared by all tests, so it is turned off again below.
    LoggerService::Verbose = true;
    PostApiRequest request("/auth/login/{0}", {PrivateId("private-id")});
    // The token must vanish from the log and the long data must be cut, while "game" shows that
    // the rest of the body is still logged.
    request.SetRequestBody(
        {{"accountToken", "secret-1"}, {"data", std::string(100'000, 'x')}, {"game", "farm"}});
    const auto call = service.ExecuteRequest(request, "secret-2", {1, 2, 5s});
    transport.Answer(0,
                     {.status = 400, .body = R"({"info": [{"jwt": "secret-3"}], "playerID": "private-id"})"});
    Play(0.1);
    LoggerService::Verbose = false;
    // Added to the log so that the same searches cover the error's text, which may quote the
    // answer.
    logged += Kiln::ErrorText(call.Error());
    EXPECT_EQ(logged.find("secret"), std::string::npos) << logged;
    EXPECT_EQ(logged.find("private-id"), std::string::npos) << logged;
    EXPECT_NE(logged.find("/auth/login/***"), std::string::npos);
    EXPECT_NE(logged.find(R"("game":"farm")"), std::string::npos);
    EXPECT_LT(logged.size(), 3000U);
}

} // namespace Quorvel::Kestrun
