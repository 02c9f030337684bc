#pragma once

#include "Kiln/http/IHttpTransport.h"

#include <functional>
#include <map>

namespace Kiln {

// Sends requests from the main thread. Poll delivers the responses once a frame, never before Send returns.
class HttpClient {
public:
    using Done = std::function<void(const HttpResponse&)>;

    explicit HttpClient(IHttpTransport& transport) : _transport(transport) {}
    ~HttpClient();
    HttpClient(const HttpClient&) = delete;
    HttpClient& operator=(const HttpClient&) = delete;

    // Starts a request and returns its number, for Cancel.
    int Send(HttpRequest request, Done done);
    // Cancels a request: its callback won't be called, unless it already has been.
    void Cancel(int call);
    // Runs the callbacks of all requests that have ended. An error in a callback is logged.
    void Poll();

private:
    IHttpTransport& _transport;
    std::map<int, Done> _calls;
    int _lastCall = 0;
};

} // namespace Kiln
