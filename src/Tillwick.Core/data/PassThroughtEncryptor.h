#pragma once

#include "Tillwick.Core/data/Encryptor.h"

namespace Quorvel {

// Leaves texts readable. For tests, and to look at what is stored; the game never uses it.
class PassThroughtEncryptor : public Encryptor {
public:
    std::string Encrypt(std::string_view text) const override { return std::string(text); }
    std::string Decrypt(std::string_view text) const override { return std::string(text); }
};

} // namespace Quorvel
