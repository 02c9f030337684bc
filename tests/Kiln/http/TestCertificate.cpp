#include "Kiln/http/TestCertificate.h"

#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include <cstdio>

TestCertificate::TestCertificate()
    : _key(EVP_EC_gen("P-256"), &EVP_PKEY_free), _certificate(X509_new(), &X509_free) {
    X509_set_version(_certificate.get(), 2);
    ASN1_INTEGER_set(X509_get_serialNumber(_certificate.get()), 1);
    X509_gmtime_adj(X509_getm_notBefore(_certificate.get()), -3600);
    X509_gmtime_adj(X509_getm_notAfter(_certificate.get()), 24 * 3600);
    X509_set_pubkey(_certificate.get(), _key.get());
    X509_NAME* name = X509_get_subject_name(_certificate.get());
    const auto* host = reinterpret_cast<const unsigned char*>("localhost");
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, host, -1, -1, 0);
    X509_set_issuer_name(_certificate.get(), name);
    X509_EXTENSION* names = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "DNS:localhost");
    X509_add_ext(_certificate.get(), names, -1);
    X509_EXTENSION_free(names);
    X509_sign(_certificate.get(), _key.get(), EVP_sha256());

    FILE* file = std::fopen(_file.c_str(), "w");
    PEM_write_X509(file, _certificate.get());
    std::fclose(file);
}

void TestCertificate::GiveTo(SSL_CTX* server) const {
    SSL_CTX_use_certificate(server, _certificate.get());
    SSL_CTX_use_PrivateKey(server, _key.get());
}
