#include "Kiln/http/HttpClient.h"

#include "Kiln/base/Log.h"

#include <utility>

namespace Kiln {

HttpClient::~HttpClient() {
    // Destroying a callback may run a destructor that calls Cancel: _calls must be valid then.
    const auto calls = std::exchange(_calls, {});
    for (const auto& [call, done] : calls)
        _transport.Abort(call);
}

int HttpClient::Send(HttpRequest request, Done done) {
    const int call = ++_lastCall;
    _calls.emplace(call, std::move(done));
    _transport.Start(call, std::move(request));
    return call;
}

void HttpClient::Cancel(int call) {
    if (_calls.erase(call) > 0) _transport.Abort(call);
}

void HttpClient::Poll() {
    for (const IHttpTransport::Result& result : _transport.TakeResults()) {
        const auto done = _calls.extract(result.call);
        if (!done) continue; // cancelled, perhaps by an earlier callback
        RunSafely("a response's callback", [&] { done.mapped()(result.response); });
    }
}

} // namespace Kiln
