#include "Kiln/http/HttpClient.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Log.h"
#include "Kiln/http/FakeHttpTransport.h"

#include <gtest/gtest.h>

using namespace Kiln;

TEST(HttpClient, DeliversResponsesOnlyInPoll) {
    FakeHttpTransport transport;
    HttpClient client(transport);
    const LogSink log;
    std::string order;
    int second = 0;
    client.Send({}, [&](const HttpResponse& response) {
        order += response.body;
        client.Cancel(second); // though the second response has arrived, too
        client.Send({}, [&](const HttpResponse&) { order += "new"; });
        transport.Answer(3, {});
        throw FormatError("odd body");
    });
    second = client.Send({}, [&](const HttpResponse&) { order += "second"; });
    client.Send({}, [&](const HttpResponse&) { order += "third "; });

    HttpResponse first;
    first.body = "first ";
    transport.Answer(0, first);
    transport.Answer(1, {});
    transport.Answer(2, {});
    EXPECT_EQ(order, "");
    client.Poll();
    EXPECT_EQ(order, "first third ");
    EXPECT_TRUE(transport.sent[1].isAborted);
    EXPECT_TRUE(log.Has(LogLevel::Exception, "odd body"));
    client.Poll();
    EXPECT_EQ(order, "first third new");
}

TEST(HttpClient, CanBeDestroyedThoughCallbacksCancelTheirCalls) {
    FakeHttpTransport transport;
    std::optional<HttpClient> client(transport);
    int cancelled = 0;
    for (int call = 1; call <= 3; ++call) {
        const std::shared_ptr<void> end(nullptr, [&cancelled, &ending = *client, call](void*) {
            ending.Cancel(call);
            ++cancelled;
        });
        client->Send({}, [end](const HttpResponse&) {});
    }
    client.reset();
    EXPECT_EQ(cancelled, 3);
}
