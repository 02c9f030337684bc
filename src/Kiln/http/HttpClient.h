#pragma once

#include "Kiln/http/IHttpTransport.h"

#include <functional>
#include <map>

namespace Kiln {

// Sends requests from the main thread. Answers are handed out by Poll, once a frame, and never before Send
// returns.
class HttpClient {
public:
    using Done = std::function<void(const HttpResponse&)>;

    explicit HttpClient(IHttpTransport& transport) : _transport(transport) {}
    ~HttpClient();
    HttpClient(const HttpClient&) = delete;
    HttpClient& operator=(const HttpClient&) = delete;

    // Starts a request and returns its number, for Cancel.
    int Send(HttpRequest request, Done done);
    // Gives a request up: its callback is not called any more. Does nothing for one that has ended.
    void Cancel(int call);
    // Calls back for every request that has ended. An error in a callback is logged.
    void Poll();

private:
    IHttpTransport& _transport;
    std::map<int, Done> _calls;
    int _lastCall = 0;
};

} // namespace Kiln
