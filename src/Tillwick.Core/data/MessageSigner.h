#pragma once

#include <string>
#include <string_view>

namespace Quorvel {

// Proves that a text was made by us and not edited. A signed text begins with a line of its own: a tag and
// the signature of what follows. Carriage returns do not count, so that line ends may change on the way.
class MessageSigner {
public:
    static constexpr std::string_view ID = "BABECAGE";

    explicit MessageSigner(std::string key);

    std::string Sign(std::string_view text) const;
    bool Verify(std::string_view text) const;
    // The text without the line of the signature, which is not checked here.
    static std::string_view Content(std::string_view text);
    // Signs an edited text anew.
    std::string Resign(std::string_view text) const { return Sign(Content(text)); }

private:
    std::string Hash(std::string_view text) const;

    std::string _keyArray;
};

} // namespace Quorvel
