#pragma once

#include <boost/asio/ssl/context.hpp>
#include <boost/asio/ssl/host_name_verification.hpp>

#include <string>

// The client's side of TLS connections: a server must prove its name with a certificate that the system
// trusts. Only for files that use the network directly.
namespace Kiln {

// Takes a moment: the system's certificates are a large file.
inline void SetUpTls(boost::asio::ssl::context& tls) {
    tls.set_verify_mode(boost::asio::ssl::verify_peer);
    tls.set_options(boost::asio::ssl::context::no_tlsv1 | boost::asio::ssl::context::no_tlsv1_1);
    boost::system::error_code noCertificates; // ignored: without certificates, no server is trusted
    tls.set_default_verify_paths(noCertificates);
}

// To be called before the handshake.
template <class TlsStream> void ExpectHost(TlsStream& stream, const std::string& host) {
    SSL_set_tlsext_host_name(stream.native_handle(), host.c_str());
    stream.set_verify_callback(boost::asio::ssl::host_name_verification(host));
}

} // namespace Kiln
