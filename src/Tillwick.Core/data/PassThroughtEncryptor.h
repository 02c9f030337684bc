#pragma once

#include "Tillwick.Core/data/Encryptor.h"

namespace Quorvel {

// Leaves every text as it is.
class PassThroughtEncryptor : public Encryptor {
public:
    std::string Encrypt(std::string_view text) const override { return std::string(text); }
    std::string Decrypt(std::string_view text) const override { return std::string(text); }
};

} // namespace Quorvel
