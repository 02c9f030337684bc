#include "Quorvel.Kestrun/websocket/WebsocketClient.h"

#include "Kiln/base/Error.h"
#include "Kiln/http/TlsClient.h"
#include "Kiln/http/Url.h"
#include "Kiln/tasks/Post.h"

#include <boost/asio/awaitable.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/executor_work_guard.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/ssl/stream.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core/buffers_to_string.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/core/tcp_stream.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>

#include <atomic>
#include <optional>

namespace Quorvel::Kestrun {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace websocket = beast::websocket;
using asio::use_awaitable;

// The part of the client that runs on its thread. The main thread gives it one step after another.
class WebsocketClient::Connection : public std::enable_shared_from_this<Connection> {
public:
    using Listener = std::function<void(const std::string&)>;

    Connection(Listener received, Listener ended)
        : _received(std::move(received)), _ended(std::move(ended)) {}

    void Run() {
        Kiln::SetUpTls(_tls);
        _stream.emplace(_io, _tls);
        _stream->set_option(websocket::stream_base::timeout::suggested(beast::role_type::client));
        _io.run();
    }

    // Closes the connection. Its messages and its end aren't reported any more.
    void Stop() {
        _received = _ended = nullptr;
        asio::post(_io, [self = shared_from_this()] {
            self->_resolver.cancel();
            beast::get_lowest_layer(*self->_stream).close();
            self->_work.reset();
        });
    }

    // Runs a step on the connection's thread, and then the callback on the main thread.
    template <class Step> void Do(Step step, StepEnded ended) {
        asio::post(_io,
                   [self = shared_from_this(), step = std::move(step), ended = std::move(ended)]() mutable {
                       auto end = [self, ended = std::move(ended)](const std::exception_ptr& error) mutable {
                           Kiln::Post([ended = std::move(ended), error] {
                               ended(error ? std::make_exception_ptr(Kiln::IOError(Kiln::ErrorMessage(error)))
                                           : nullptr);
                           });
                       };
                       asio::co_spawn(self->_io, step(*self), std::move(end));
                   });
    }

    asio::awaitable<void> Open(Kiln::Url url, Kiln::HttpHeaders headers) {
        const auto addresses = co_await _resolver.async_resolve(url.host, url.port, use_awaitable);
        co_await beast::get_lowest_layer(*_stream).async_connect(addresses, use_awaitable);
        Kiln::ExpectHost(_stream->next_layer(), url.host);
        co_await _stream->next_layer().async_handshake(asio::ssl::stream_base::client, use_awaitable);
        _stream->set_option(websocket::stream_base::decorator([&](websocket::request_type& request) {
            for (const auto& [name, value] : headers)
                request.set(name, value);
        }));
        co_await _stream->async_handshake(url.HostHeader(), url.target, use_awaitable);
        state = WebsocketState::Open;
        asio::co_spawn(_io, Receive(),
                       [self = shared_from_this()](const std::exception_ptr& error) { self->End(error); });
    }

    asio::awaitable<void> Write(std::string text) {
        co_await _stream->async_write(asio::buffer(text), use_awaitable);
    }

    asio::awaitable<void> Close(std::string reason) {
        state = WebsocketState::CloseSent;
        co_await _stream->async_close({websocket::close_code::normal, reason}, use_awaitable);
    }

    std::atomic<WebsocketState> state = WebsocketState::None;

private:
    asio::awaitable<void> Receive() {
        for (;;) {
            beast::flat_buffer buffer;
            co_await _stream->async_read(buffer, use_awaitable);
            if (_stream->got_text()) Tell(&Connection::_received, beast::buffers_to_string(buffer.data()));
        }
    }

    // Receive always ends with an error, even after a proper close.
    void End(const std::exception_ptr& error) {
        try {
            std::rethrow_exception(error);
        } catch (const boost::system::system_error& e) {
            const bool isClosed = e.code() == websocket::error::closed || state == WebsocketState::CloseSent;
            state = isClosed ? WebsocketState::Closed : WebsocketState::Aborted;
            Tell(&Connection::_ended, isClosed ? "" : e.code().message());
        }
    }

    void Tell(Listener Connection::* listener, std::string text) {
        Kiln::Post([self = shared_from_this(), listener, text = std::move(text)] {
            if (const auto call = (*self).*listener) call(text);
        });
    }

    Listener _received; // these two are used only on the main thread
    Listener _ended;
    asio::io_context _io{1};
    asio::ssl::context _tls{asio::ssl::context::tls_client};
    asio::executor_work_guard<asio::io_context::executor_type> _work = asio::make_work_guard(_io);
    asio::ip::tcp::resolver _resolver{_io};
    std::optional<websocket::stream<asio::ssl::stream<beast::tcp_stream>, false>>
        _stream; // without compression
};

WebsocketClient::WebsocketClient(std::function<void(const std::string& text)> received,
                                 std::function<void(const std::string& fault)> ended)
    : _connection(std::make_shared<Connection>(std::move(received), std::move(ended))),
      _thread([connection = _connection] { connection->Run(); }) {}

WebsocketClient::~WebsocketClient() { _connection->Stop(); }

WebsocketState WebsocketClient::State() const { return _connection->state; }

void WebsocketClient::Connect(const std::string& url, Kiln::HttpHeaders headers, StepEnded ended) {
    const auto place = Kiln::Url::TryParse(url);
    if (!place) return ended(std::make_exception_ptr(Kiln::IOError("The address is not valid.")));
    _connection->state = WebsocketState::Connecting;
    _connection->Do([place = *place, headers = std::move(headers)](
                        Connection& connection) { return connection.Open(place, headers); },
                    std::move(ended));
}

void WebsocketClient::Send(std::string text, StepEnded ended) {
    _connection->Do([text = std::move(text)](Connection& connection) { return connection.Write(text); },
                    std::move(ended));
}

void WebsocketClient::Close(std::string reason, StepEnded ended) {
    _connection->Do([reason = std::move(reason)](Connection& connection) { return connection.Close(reason); },
                    std::move(ended));
}

} // namespace Quorvel::Kestrun
