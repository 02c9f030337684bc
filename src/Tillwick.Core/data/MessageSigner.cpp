/*
 * Signs with HMAC-SHA-256 in Base64, and puts the tag, the signature and a line feed before the
 * text. Sign and Verify both get the signature from Hash, so a change there makes texts signed
 * earlier fail.
 */
#include "Tillwick.Core/data/MessageSigner.h"

#include "Kiln/base/Base64.h"
#include "Kiln/base/Error.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>

namespace Quorvel {

namespace {

std::string WithoutCarriageReturns(std::string_view text) {
    std::string result(text);
    std::erase(result, '\r');
    return result;
}

} // namespace

MessageSigner::MessageSigner(std::string key) : _keyArray(std::move(key)) {
    if (_keyArray.empty()) throw Kiln::ArgumentError("The signing key is empty.");
}

std::string MessageSigner::Sign(std::string_view text) const {
    std::string result(ID);
    result += Hash(text);
    result += '\n';
    result += text;
    return result;
}

bool MessageSigner::Verify(std::string_view text) const {
    const auto lineEnd = text.find('\n');
    if (lineEnd == std::string_view::npos) return false;
    // If the line ends became "\r\n" on the way, the first line now ends in "\r", which would
    // spoil the comparison.
    const std::string firstLine = WithoutCarriageReturns(text.substr(0, lineEnd));
    return firstLine == std::string(ID) + Hash(text.substr(lineEnd + 1));
}

std::string_view MessageSigner::Content(std::string_view text) {
    const auto lineEnd = text.find('\n');
    // A text without a signature's line comes back whole, so Resign can also sign one for the
    // first time.
    if (!text.starts_with(ID) || lineEnd == std::string_view::npos) return text;
    return text.substr(lineEnd + 1);
}

std::string MessageSigner::Hash(std::string_view text) const {
    const std::string plain = WithoutCarriageReturns(text);
    unsigned char hash[EVP_MAX_MD_SIZE];
    unsigned int size = 0;
    HMAC(EVP_sha256(), _keyArray.data(), static_cast<int>(_keyArray.size()),
         reinterpret_cast<const unsigned char*>(plain.data()), plain.size(), hash, &size);
    // HMAC sets the size, 32 bytes for SHA-256, and the rest of the buffer is left out.
    return Kiln::EncodeBase64({reinterpret_cast<const char*>(hash), size});
}

} // namespace Quorvel
