#pragma once

#include "Kiln/base/TemporaryFolder.h"

#include <openssl/ssl.h>

#include <memory>
#include <string>

// A self-signed certificate for "localhost". Clients trust it if SSL_CERT_FILE names its file.
class TestCertificate {
public:
    TestCertificate();

    const std::string& File() const { return _file; }
    // Makes the server use this certificate.
    void GiveTo(SSL_CTX* server) const;

private:
    std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> _key;
    std::unique_ptr<X509, decltype(&X509_free)> _certificate;
    Kiln::TemporaryFolder _folder;
    std::string _file = _folder.Path() + "/certificate.pem";
};

// A certificate that this process trusts while the object exists.
class TrustedCertificate : public TestCertificate {
public:
    TrustedCertificate() { setenv("SSL_CERT_FILE", File().c_str(), 1); }
    ~TrustedCertificate() { unsetenv("SSL_CERT_FILE"); }
    TrustedCertificate(const TrustedCertificate&) = delete;
    TrustedCertificate& operator=(const TrustedCertificate&) = delete;
};
