#pragma once

#include "Tillwick.Core/data/Encryptor.h"

namespace Quorvel {

// AES-256 (ECB, PKCS#7 padding), written as Base64. With a new key, players' existing files couldn't be read.
class EncryptorImpl : public Encryptor {
public:
    // The key has 32 characters.
    explicit EncryptorImpl(std::string key);

    std::string Encrypt(std::string_view text) const override;
    std::string Decrypt(std::string_view text) const override;

private:
    std::string _keyArray;
};

} // namespace Quorvel
