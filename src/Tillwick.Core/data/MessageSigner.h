#pragma once

#include <string>
#include <string_view>

namespace Quorvel {

// Signs texts, and checks that signed ones have not been changed. The first line of a signed text
// has a tag and the signature of the rest. Carriage returns are ignored, so line ends may change on the way.
class MessageSigner {
public:
    static constexpr std::string_view ID = "BABECAGE";

    explicit MessageSigner(std::string key);

    std::string Sign(std::string_view text) const;
    bool Verify(std::string_view text) const;
    // Returns the text without the signature's line, and doesn't check it.
    static std::string_view Content(std::string_view text);
    // Signs an edited text again.
    std::string Resign(std::string_view text) const { return Sign(Content(text)); }

private:
    std::string Hash(std::string_view text) const;

    std::string _keyArray;
};

} // namespace Quorvel
