#pragma once

#include <string>
#include <string_view>

namespace Quorvel {

// Makes texts unreadable for players, and readable again for the game.
class Encryptor {
public:
    virtual ~Encryptor() = default;

    virtual std::string Encrypt(std::string_view text) const = 0;
    // A text that was not encrypted with the same key usually raises an error.
    virtual std::string Decrypt(std::string_view text) const = 0;
};

} // namespace Quorvel
