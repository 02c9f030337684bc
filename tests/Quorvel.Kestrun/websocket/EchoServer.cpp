/*
 * Runs a TLS websocket server on the loopback address, in a thread of its own that uses blocking
 * calls. Serve accepts one client after another, and Talk does the handshakes, greets and echoes
 * until one side closes. The test's thread steers it through atomic flags and reads what it
 * recorded under a mutex.
 */
#include "Quorvel.Kestrun/websocket/EchoServer.h"

#include "Kiln/http/TestCertificate.h"

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/beast/core/buffers_to_string.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>

#include <atomic>
#include <mutex>
#include <thread>

namespace Quorvel::Kestrun {

namespace asio = boost::asio;
namespace beast = boost::beast;
using asio::ip::tcp;

struct EchoServer::State {
    using Stream = beast::websocket::stream<asio::ssl::stream<tcp::socket&>, false>;

    State(const TestCertificate& certificate, int port)
        : acceptor(io, {asio::ip::address_v4::loopback(), static_cast<asio::ip::port_type>(port)}) {
        // The certificate has to be in place before the thread starts, as the first handshake
        // needs it.
        certificate.GiveTo(tls.native_handle());
        thread = std::thread([this] { Serve(); });
    }
    ~State() {
        // Set first, so that the loop ends once the shutdowns below have woken the thread from a
        // blocking read or accept. Only then can join return.
        isStopping = true;
        ::shutdown(client.load(), SHUT_RDWR);
        ::shutdown(acceptor.native_handle(), SHUT_RDWR);
        thread.join();
    }

    void Serve() {
        while (!isStopping) {
            boost::system::error_code error;
            // The stream holds just a reference to this socket, so the socket is declared first
            // and destroyed last.
            tcp::socket socket(io);
            acceptor.accept(socket, error);
            if (error) return;
            client = socket.native_handle();
            Stream stream(socket, tls);
            try {
                Talk(stream);
            } catch (const boost::system::system_error&) {
                const std::scoped_lock lock(mutex);
                // A read also throws when the client closes in the ordinary way; the reason then
                // holds the client's code and text, such as "1000 Closing".
                ending = std::to_string(stream.reason().code) + " " + stream.reason().reason.c_str();
            }
            // Comes before the socket closes at the end of this round. The system may reuse the
            // number afterwards, and the destructor would shut down something else.
            client = -1;
        }
    }

    void Talk(Stream& stream) {
        stream.next_layer().handshake(asio::ssl::stream_base::server);
        beast::flat_buffer buffer;
        beast::http::request<beast::http::string_body> request;
        // Read separately, because the path and the headers are recorded before the websocket
        // handshake answers the request.
        beast::http::read(stream.next_layer(), buffer, request);
        {
            const std::scoped_lock lock(mutex);
            asked = std::string(request.target()) + " " + std::string(request["Authorization"]);
        }
        stream.accept(request);
        stream.write(asio::buffer(std::string("socket connection established")));
        // The flag is checked only between messages. A client that is already connected has to
        // send one more before HangUp affects it.
        while (!hangsUp) {
            beast::flat_buffer message;
            stream.read(message);
            const std::string text = beast::buffers_to_string(message.data());
            // The word may stand anywhere in the text, so a subtype "bye" inside a JSON message is
            // enough.
            if (text.find("bye") != std::string::npos) return stream.close("Goodbye");
            stream.binary(true);
            stream.write(asio::buffer(text));
            stream.text(true);
            // False marks a frame that others follow. A text of 12 bytes goes out as 5, 5 and 2;
            // it needs at least 10, or substr throws.
            stream.write_some(false, asio::buffer(text.substr(0, 5)));
            stream.write_some(false, asio::buffer(text.substr(5, 5)));
            stream.write_some(true, asio::buffer(text.substr(10)));
        }
        stream.close("Goodbye");
    }

    asio::io_context io;
    asio::ssl::context tls{asio::ssl::context::tls_server};
    tcp::acceptor acceptor;
    std::atomic<int> client = -1;
    std::atomic<bool> isStopping = false;
    std::atomic<bool> hangsUp = false;
    // Guards asked and ending, which the server's thread writes and the test's thread reads.
    mutable std::mutex mutex;
    std::string asked;
    std::string ending;
    std::thread thread;
};

EchoServer::EchoServer(const TestCertificate& certificate, int port)
    : _state(std::make_unique<State>(certificate, port)) {}

EchoServer::~EchoServer() = default;

// Asks the socket itself, so the result is the real port even if 0 was given.
int EchoServer::Port() const { return _state->acceptor.local_endpoint().port(); }

void EchoServer::HangUp() { _state->hangsUp = true; }

std::string EchoServer::Asked() const {
    const std::scoped_lock lock(_state->mutex);
    return _state->asked;
}

std::string EchoServer::Ending() const {
    const std::scoped_lock lock(_state->mutex);
    return _state->ending;
}

} // namespace Quorvel::Kestrun
