#include "Kiln/http/TestServer.h"

#include "Kiln/http/TestCertificate.h"

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/read.hpp>
#include <boost/asio/read_until.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/write.hpp>

#include <atomic>
#include <mutex>
#include <thread>

namespace asio = boost::asio;
using asio::ip::tcp;

struct TestServer::State {
    asio::io_context io;
    tcp::acceptor acceptor{io, tcp::endpoint(asio::ip::address_v4::loopback(), 0)};
    asio::ssl::context tls{asio::ssl::context::tls_server};
    std::optional<std::string> answer;
    bool isSecure = false;
    const TestCertificate certificate;
    std::atomic<bool> isStopping = false;
    mutable std::mutex mutex;
    std::string received;
    std::thread thread;

    template <class Stream> void Answer(Stream& stream) {
        std::string request;
        asio::read_until(stream, asio::dynamic_buffer(request), "\r\n\r\n");
        {
            const std::scoped_lock lock(mutex);
            received = request;
        }
        if (answer)
            asio::write(stream, asio::buffer(*answer));
        else
            asio::read(stream, asio::dynamic_buffer(request));
    }

    void Serve() {
        while (!isStopping) {
            boost::system::error_code error;
            tcp::socket socket(io);
            acceptor.accept(socket, error);
            if (error || isStopping) return;
            try {
                if (!isSecure) {
                    Answer(socket);
                    continue;
                }
                asio::ssl::stream<tcp::socket&> stream(socket, tls);
                stream.handshake(asio::ssl::stream_base::server);
                Answer(stream);
                stream.shutdown(error);
            } catch (const boost::system::system_error&) {
                // The client hung up. Serves the next one.
            }
        }
    }
};

TestServer::TestServer(std::optional<std::string> answer, bool isSecure) : _state(std::make_unique<State>()) {
    _state->answer = std::move(answer);
    _state->isSecure = isSecure;
    _state->certificate.GiveTo(_state->tls.native_handle());
    _state->thread = std::thread([this] { _state->Serve(); });
}

TestServer::~TestServer() {
    _state->isStopping = true;
    boost::system::error_code error;
    tcp::socket wakeUp(_state->io);
    wakeUp.connect(_state->acceptor.local_endpoint(), error);
    _state->thread.join();
}

int TestServer::Port() const { return _state->acceptor.local_endpoint().port(); }

std::string TestServer::Received() const {
    const std::scoped_lock lock(_state->mutex);
    return _state->received;
}

std::string TestServer::CertificateFile() const { return _state->certificate.File(); }
