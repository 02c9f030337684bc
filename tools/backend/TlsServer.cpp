/*
 * Serves HTTPS on one thread that runs all coroutines of an io_context. Accept starts a Serve for
 * each connection; Serve does the handshake and lets Answer read one request, ask the StandIn and
 * send one response, after which the connection ends. A slow or missing reply suspends only its
 * own coroutine, so other connections go on.
 */
#include "TlsServer.h"

#include "Kiln/http/TestCertificate.h"

#include <boost/asio/awaitable.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http.hpp>

#include <thread>

namespace Backend {

namespace asio = boost::asio;
namespace http = boost::beast::http;
using asio::use_awaitable;
using asio::ip::tcp;

struct TlsServer::State {
    using Stream = asio::ssl::stream<tcp::socket>;

    State(StandIn& standIn, const TestCertificate& certificate, int port)
        : standIn(standIn),
          acceptor(io, {asio::ip::address_v4::loopback(), static_cast<asio::ip::port_type>(port)}) {
        // The certificate and the first coroutine must be in place before the thread starts:
        // io.run() returns as soon as it has no work.
        certificate.GiveTo(tls.native_handle());
        SSL_CTX_set_session_cache_mode(tls.native_handle(), SSL_SESS_CACHE_OFF); // or the cache would grow
        asio::co_spawn(io, Accept(), asio::detached);
        thread = std::thread([this] { io.run(); });
    }
    ~State() {
        // Makes run() return without waiting for open connections. The join must follow before the
        // members that the thread uses are destroyed.
        io.stop();
        thread.join();
    }

    asio::awaitable<void> Accept() {
        for (;;) {
            boost::system::error_code error;
            // A failed accept comes back as a code; as an exception it would end this loop and
            // with it the server.
            auto socket = co_await acceptor.async_accept(asio::redirect_error(use_awaitable, error));
            if (!error)
                asio::co_spawn(io, Serve(std::move(socket)), asio::detached);
            else // too many files are open until some of the connections have ended
                co_await asio::steady_timer(io, std::chrono::milliseconds(100)).async_wait(use_awaitable);
        }
    }

    asio::awaitable<void> Serve(tcp::socket socket) {
        Stream stream(std::move(socket), tls);
        try {
            co_await stream.async_handshake(asio::ssl::stream_base::server, use_awaitable);
            co_await Answer(stream);
        } catch (const boost::system::system_error&) {
            // The client went away.
        }
    }

    asio::awaitable<void> Answer(Stream& stream) {
        boost::beast::flat_buffer buffer;
        http::request_parser<http::string_body> parser;
        // Beast's own limit for a request is 1 MB. A body above 64 MB makes the read throw, and
        // the client gets no answer.
        parser.body_limit(64 * 1024 * 1024);
        co_await http::async_read(stream, buffer, parser, use_awaitable);
        const StandIn::Reply reply = standIn.Answer(ToRequest(parser.get()));
        // When the client closes, the read in there throws, which skips the rest of Answer and
        // ends in Serve.
        if (reply.isMissing) co_await UntilItCloses(stream);
        asio::steady_timer delay(
            io, std::chrono::microseconds(static_cast<std::int64_t>(reply.afterSeconds * 1e6)));
        co_await delay.async_wait(use_awaitable);

        http::response<http::string_body> message(static_cast<http::status>(reply.response.status), 11);
        for (const auto& [name, value] : reply.response.headers)
            message.set(name, value);
        message.body() = reply.response.body;
        // A cut response ends before its announced length.
        message.content_length(message.body().size() + (reply.isCut ? 10 : 0));
        http::response_serializer<http::string_body> serializer(message);
        co_await http::async_write(stream, serializer, use_awaitable);
        // A cut response skips the TLS goodbye as well: a body of 20 bytes is announced as 30,
        // then the socket just closes.
        if (!reply.isCut) co_await stream.async_shutdown(use_awaitable);
    }

    static asio::awaitable<void> UntilItCloses(Stream& stream) {
        char more = 0;
        co_await stream.async_read_some(asio::buffer(&more, 1), use_awaitable);
    }

    static Kiln::HttpRequest ToRequest(const http::request<http::string_body>& message) {
        Kiln::HttpRequest request;
        request.method = message.method_string();
        request.url = "https://" + std::string(message[http::field::host]) + std::string(message.target());
        for (const auto& field : message)
            request.headers.emplace_back(field.name_string(), field.value());
        request.body = message.body();
        return request;
    }

    StandIn& standIn;
    // Declared before the acceptor, which needs it when constructed.
    asio::io_context io{1};
    asio::ssl::context tls{asio::ssl::context::tls_server};
    tcp::acceptor acceptor;
    std::thread thread;
};

TlsServer::TlsServer(StandIn& standIn, const TestCertificate& certificate, int port)
    : _state(std::make_unique<State>(standIn, certificate, port)) {}

TlsServer::~TlsServer() = default;

// Asks the socket, so it gives the port really chosen when 0 was passed.
int TlsServer::Port() const { return _state->acceptor.local_endpoint().port(); }

} // namespace Backend
