#include "Kiln/http/NetworkTransport.h"

#include "Kiln/http/HttpClient.h"
#include "Kiln/http/TestServer.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <thread>

using namespace Kiln;
using namespace std::chrono_literals;

namespace {

// Sends one request through the real network code and waits for the response.
HttpResponse Fetch(HttpRequest request) {
    NetworkTransport transport;
    HttpClient client(transport);
    std::optional<HttpResponse> response;
    client.Send(std::move(request), [&](const HttpResponse& answer) { response = answer; });
    EXPECT_FALSE(response);
    for (int i = 0; i < 10'000 && !response; ++i) { // a busy machine may be slow
        std::this_thread::sleep_for(5ms);
        client.Poll();
    }
    return response.value_or(HttpResponse());
}

HttpRequest Get(const std::string& host, const TestServer& server) {
    HttpRequest request;
    request.url = host + ":" + std::to_string(server.Port()) + "/time/now?v=1";
    return request;
}

} // namespace

TEST(NetworkTransport, SendsTheRequestAndReadsTheResponse) {
    const TestServer server("HTTP/1.1 404 Not Found\r\nX-Kind: test\r\nContent-Length: 5\r\n\r\nempty");
    HttpRequest request = Get("http://127.0.0.1", server);
    request.method = "DELETE";
    request.body = "";
    request.headers = {{"Cache-Control", "no-cache"}, {"Content-Type", "application/json"}};
    const HttpResponse response = Fetch(request);
    EXPECT_EQ(response.error, HttpError::None) << response.errorText;
    EXPECT_EQ(response.status, 404);
    EXPECT_EQ(response.body, "empty");
    EXPECT_EQ(response.headers.front(), std::pair(std::string("X-Kind"), std::string("test")));
    EXPECT_EQ(server.Received(),
              "DELETE /time/now?v=1 HTTP/1.1\r\nHost: 127.0.0.1:" + std::to_string(server.Port()) +
                  "\r\nConnection: close\r\nCache-Control: no-cache\r\n"
                  "Content-Type: application/json\r\nContent-Length: 0\r\n\r\n");
}

TEST(NetworkTransport, SaysWhyThereIsNoResponse) {
    const TestServer silent(std::nullopt);
    HttpRequest request = Get("http://localhost", silent);
    request.timeout = 50ms;
    EXPECT_EQ(Fetch(request).error, HttpError::Timeout);
    const TestServer closing("");
    EXPECT_EQ(Fetch(Get("http://localhost", closing)).error, HttpError::Connection);

    const TestServer large("HTTP/1.1 200 OK\r\nContent-Length: 1000\r\n\r\n");
    request = Get("http://localhost", large);
    request.maxResponseSize = 999;
    EXPECT_EQ(Fetch(request).error, HttpError::Data);

    const TestServer garbage("What?\r\n\r\n");
    EXPECT_EQ(Fetch(Get("http://localhost", garbage)).error, HttpError::Data);

    request.url = "http://127.0.0.1:1/";
    EXPECT_EQ(Fetch(request).error, HttpError::Connection);
    for (const char* url : {"", "file:///etc/passwd", "http://", "http://a b/", "http://user@host/",
                            "http://h:x/", "http://[::1/", "http://host/\r\nEvil: 1"}) {
        request.url = url;
        EXPECT_EQ(Fetch(request).error, HttpError::InvalidRequest) << url;
    }
    request = Get("http://localhost", large);
    request.headers = {{"Token", "a\r\nEvil: 1"}};
    EXPECT_EQ(Fetch(request).error, HttpError::InvalidRequest);
}

TEST(NetworkTransport, TrustsOnlyCertificatesForTheRightHost) {
    const TestServer server("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nhi", true);
    EXPECT_EQ(Fetch(Get("https://localhost", server)).error, HttpError::Tls);
    setenv("SSL_CERT_FILE", server.CertificateFile().c_str(), 1);
    const HttpResponse response = Fetch(Get("https://localhost", server));
    EXPECT_EQ(response.body, "hi") << response.errorText;
    EXPECT_EQ(Fetch(Get("https://127.0.0.1", server)).error, HttpError::Tls);
    unsetenv("SSL_CERT_FILE");
}

TEST(NetworkTransport, CanBeDestroyedDuringRequests) {
    const TestServer silent(std::nullopt);
    NetworkTransport transport;
    HttpClient client(transport);
    const int cancelled = client.Send(Get("http://localhost", silent), [](const auto&) { FAIL(); });
    client.Send(Get("http://localhost", silent), [](const auto&) { FAIL(); });
    std::this_thread::sleep_for(20ms);
    client.Cancel(cancelled);
    client.Poll();
}
