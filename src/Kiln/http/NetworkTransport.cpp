/*
 * Sends HTTP requests from one network thread and hands their results to the main thread. Start,
 * Abort and Stop only post work to the io_context, so _calls and each HttpCall are used by that
 * thread alone; the finished results are shared, and a mutex guards them. Each call runs as a
 * coroutine, from the lookup of the host to the end of the response, beside a timer. Whichever
 * ends first removes the call from _calls and stores its result; the other then finds no entry and
 * stores nothing.
 */
#include "Kiln/http/NetworkTransport.h"

#include "Kiln/http/TlsClient.h"
#include "Kiln/http/Url.h"

#include <boost/asio/awaitable.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/executor_work_guard.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/core/tcp_stream.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/ssl.hpp>

#include <algorithm>
#include <map>
#include <mutex>

namespace Kiln {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;

namespace {

// One request on its way. It lives until its last step has ended.
struct HttpCall {
    HttpCall(asio::io_context& io, asio::ssl::context& tls, int number, HttpRequest what)
        : number(number), request(std::move(what)), resolver(io), stream(io, tls), timeout(io) {}

    // Cancels the step that is running.
    void Stop() {
        isStopped = true;
        resolver.cancel();
        timeout.cancel();
        beast::get_lowest_layer(stream).close();
    }

    int number;
    HttpRequest request;
    asio::ip::tcp::resolver resolver;
    beast::ssl_stream<beast::tcp_stream> stream; // plain http uses the TCP layer in it
    asio::steady_timer timeout;
    bool isStopped = false;
};

HttpResponse Failure(HttpError error, std::string text) {
    HttpResponse response;
    response.error = error;
    response.errorText = std::move(text);
    return response;
}

// A damaged or oversized response is a data error. Anything else, such as one that was cut short, is a
// connection error.
HttpResponse Failure(const boost::system::error_code& code) {
    // A response over the size limit gives Data, one that ends early gives Connection, and so do
    // errors from outside the HTTP parser, such as a refused connection.
    const bool isHttp = code.category() == http::make_error_code(http::error::end_of_stream).category();
    const bool isCutOff = code == http::error::end_of_stream || code == http::error::partial_message;
    return Failure(isHttp && !isCutOff ? HttpError::Data : HttpError::Connection, code.message());
}

// No method or header may contain a line break, or the server would read the rest as further headers.
bool HasControlCharacter(std::string_view text) {
    // As unsigned char, bytes of 128 and above, as in UTF-8, pass instead of counting as negative.
    return std::ranges::any_of(text, [](unsigned char c) { return c < ' ' || c == 127; });
}

bool IsSafe(const HttpRequest& request) {
    return !request.method.empty() && request.method.find(' ') == std::string::npos &&
           !HasControlCharacter(request.method) &&
           std::ranges::none_of(request.headers, [](const auto& header) {
               return header.first.empty() || header.first.find_first_of(" :") != std::string::npos ||
                      HasControlCharacter(header.first) || HasControlCharacter(header.second);
           });
}

http::request<http::string_body> MakeMessage(const HttpRequest& request, const Url& url) {
    http::request<http::string_body> message;
    message.version(11);
    message.method_string(request.method);
    message.target(url.target);
    message.set(http::field::host, url.HostHeader());
    message.set(http::field::connection, "close");
    // set replaces a field of the same name, so the request's own headers override Host and
    // Connection, and the last of two equal names wins.
    for (const auto& [name, value] : request.headers)
        message.set(name, value);
    // An empty text still gets here and sends a Content-Length of 0. The body's size replaces a
    // length given in the headers.
    if (request.body) {
        message.body() = *request.body;
        message.content_length(request.body->size());
    }
    return message;
}

// Sends the request over a connected stream and reads the response.
template <class Stream>
asio::awaitable<HttpResponse> Exchange(Stream& stream, const HttpRequest& request, const Url& url) {
    const auto message = MakeMessage(request, url);
    co_await http::async_write(stream, message, asio::use_awaitable);

    beast::flat_buffer buffer;
    http::response_parser<http::string_body> parser;
    parser.body_limit(request.maxResponseSize);
    // A response to HEAD may state a length but has no body, and the parser would wait for one.
    parser.skip(request.method == "HEAD");
    co_await http::async_read(stream, buffer, parser, asio::use_awaitable);

    HttpResponse response;
    response.status = static_cast<int>(parser.get().result_int());
    for (const auto& field : parser.get())
        response.headers.emplace_back(field.name_string(), field.value());
    response.body = std::move(parser.get().body());
    co_return response;
}

asio::awaitable<HttpResponse> Fetch(HttpCall& call) {
    const auto url = Url::TryParse(call.request.url);
    if (!url || !IsSafe(call.request))
        co_return Failure(HttpError::InvalidRequest, "The request is not valid.");

    const auto addresses = co_await call.resolver.async_resolve(url->host, url->port, asio::use_awaitable);
    // Whoever calls Stop also takes the call out of _calls, so Finish drops this empty response.
    if (call.isStopped) co_return HttpResponse(); // Stop closed the stream, and connecting would reopen it
    auto& connection = beast::get_lowest_layer(call.stream);
    co_await connection.async_connect(addresses, asio::use_awaitable);
    if (!url->isSecure) co_return co_await Exchange(connection, call.request, *url);

    ExpectHost(call.stream, url->host);
    // The handshake's error is kept here, because Work would report it as a failed connection
    // instead of a TLS error.
    boost::system::error_code error;
    co_await call.stream.async_handshake(asio::ssl::stream_base::client,
                                         asio::redirect_error(asio::use_awaitable, error));
    if (error) co_return Failure(HttpError::Tls, error.message());
    co_return co_await Exchange(call.stream, call.request, *url);
}

} // namespace

// Runs on the network thread. The main thread posts requests to it and takes the results.
class NetworkTransport::Worker {
public:
    // Returns after Stop, once the requests that were running have ended.
    void Run() {
        // Comes before run, because the streams that the posted work creates take their settings
        // from _tls.
        SetUpTls(_tls);
        _io.run();
    }

    void Stop() {
        asio::post(_io, [this] {
            for (const auto& [number, call] : _calls)
                call->Stop();
            _calls.clear();
            // Without the guard, run returns once the stopped calls have ended.
            _work.reset();
        });
    }

    void Start(int number, HttpRequest request) {
        asio::post(_io, [this, number, request = std::move(request)]() mutable {
            const auto call = std::make_shared<HttpCall>(_io, _tls, number, std::move(request));
            // Entered before the coroutine starts, because a request that isn't valid can finish
            // at once, and Finish needs the entry.
            _calls.emplace(number, call);
            call->timeout.expires_after(call->request.timeout);
            call->timeout.async_wait([this, call](const boost::system::error_code& error) {
                if (!error) Finish(*call, Failure(HttpError::Timeout, "The request took too long."));
            });
            asio::co_spawn(_io, Work(call), asio::detached);
        });
    }

    void Abort(int number) {
        asio::post(_io, [this, number] {
            // Removed first, so the error that Stop causes finds no entry. An unknown or finished
            // number does nothing.
            const auto call = _calls.extract(number);
            if (call) call.mapped()->Stop();
        });
    }

    std::vector<Result> TakeResults() {
        const std::scoped_lock lock(_mutex);
        return std::exchange(_results, {});
    }

private:
    asio::awaitable<void> Work(std::shared_ptr<HttpCall> call) {
        HttpResponse response;
        // Whatever Fetch throws becomes a result here. Since the coroutine is detached, an
        // exception that left it would be lost, and the call would wait for its timeout.
        try {
            response = co_await Fetch(*call);
        } catch (const boost::system::system_error& e) {
            response = Failure(e.code());
        } catch (const std::exception& e) {
            response = Failure(HttpError::Data, e.what());
        }
        Finish(*call, std::move(response));
    }

    // Keeps only the first result of a call, because stopping it causes a second one.
    void Finish(HttpCall& call, HttpResponse response) {
        const auto running = _calls.extract(call.number);
        if (!running) return;
        // Ends the other side: the timer if the response came first, the coroutine if the timeout
        // did.
        call.Stop();
        const std::scoped_lock lock(_mutex);
        _results.push_back({call.number, std::move(response)});
    }

    asio::io_context _io{1};
    asio::ssl::context _tls{asio::ssl::context::tls_client};
    // Keeps run from returning while there are no calls.
    asio::executor_work_guard<asio::io_context::executor_type> _work = asio::make_work_guard(_io);
    std::map<int, std::shared_ptr<HttpCall>> _calls;
    std::mutex _mutex;
    std::vector<Result> _results;
};

// The thread's function shares ownership of the worker, so a detached thread can go on using it
// after the transport is gone.
NetworkTransport::NetworkTransport()
    : _worker(std::make_shared<Worker>()), _thread([worker = _worker] { worker->Run(); }) {}

// Runs before the members are destroyed, so the thread has been told to end when NetworkThread
// waits for it.
NetworkTransport::~NetworkTransport() { _worker->Stop(); }

void NetworkTransport::Start(int call, HttpRequest request) { _worker->Start(call, std::move(request)); }

void NetworkTransport::Abort(int call) { _worker->Abort(call); }

std::vector<IHttpTransport::Result> NetworkTransport::TakeResults() { return _worker->TakeResults(); }

} // namespace Kiln
