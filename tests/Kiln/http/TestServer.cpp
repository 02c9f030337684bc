#include "Kiln/http/TestServer.h"

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/read_until.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/write.hpp>

#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include <atomic>
#include <cstdio>
#include <filesystem>
#include <mutex>
#include <thread>

#include <unistd.h>

namespace asio = boost::asio;
using asio::ip::tcp;

struct TestServer::State {
    asio::io_context io;
    tcp::acceptor acceptor{io, tcp::endpoint(asio::ip::address_v4::loopback(), 0)};
    asio::ssl::context tls{asio::ssl::context::tls_server};
    std::string answer;
    bool isSecure = false;
    std::string certificateFile;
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
        asio::write(stream, asio::buffer(answer));
        if (answer.empty())
            std::this_thread::sleep_for(std::chrono::milliseconds(150)); // a server that hangs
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
                // The client went away: the next one, please.
            }
        }
    }

    void MakeCertificate() {
        const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_EC_gen("P-256"), &EVP_PKEY_free);
        const std::unique_ptr<X509, decltype(&X509_free)> certificate(X509_new(), &X509_free);
        X509_set_version(certificate.get(), 2);
        ASN1_INTEGER_set(X509_get_serialNumber(certificate.get()), 1);
        X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -3600);
        X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
        X509_set_pubkey(certificate.get(), key.get());
        X509_NAME* name = X509_get_subject_name(certificate.get());
        const auto* host = reinterpret_cast<const unsigned char*>("localhost");
        X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, host, -1, -1, 0);
        X509_set_issuer_name(certificate.get(), name);
        X509_EXTENSION* names = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "DNS:localhost");
        X509_add_ext(certificate.get(), names, -1);
        X509_EXTENSION_free(names);
        X509_sign(certificate.get(), key.get(), EVP_sha256());

        SSL_CTX_use_certificate(tls.native_handle(), certificate.get());
        SSL_CTX_use_PrivateKey(tls.native_handle(), key.get());
        certificateFile =
            std::filesystem::temp_directory_path() / ("certificate" + std::to_string(getpid()) + ".pem");
        FILE* file = std::fopen(certificateFile.c_str(), "w");
        PEM_write_X509(file, certificate.get());
        std::fclose(file);
    }
};

TestServer::TestServer(std::string answer, bool isSecure) : _state(std::make_unique<State>()) {
    _state->answer = std::move(answer);
    _state->isSecure = isSecure;
    if (isSecure) _state->MakeCertificate();
    _state->thread = std::thread([this] { _state->Serve(); });
}

TestServer::~TestServer() {
    _state->isStopping = true;
    boost::system::error_code error;
    tcp::socket wakeUp(_state->io);
    wakeUp.connect(_state->acceptor.local_endpoint(), error);
    _state->thread.join();
    if (!_state->certificateFile.empty()) std::filesystem::remove(_state->certificateFile);
}

int TestServer::Port() const { return _state->acceptor.local_endpoint().port(); }

std::string TestServer::Received() const {
    const std::scoped_lock lock(_state->mutex);
    return _state->received;
}

std::string TestServer::CertificateFile() const { return _state->certificateFile; }
