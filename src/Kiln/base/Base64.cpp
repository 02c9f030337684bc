/*
 * Converts bytes to Base64 and back with OpenSSL's block functions. Decoding checks itself by
 * encoding its result again.
 */
#include "Kiln/base/Base64.h"

#include "Kiln/base/Error.h"
#include "Kiln/base/Text.h"

#include <openssl/evp.h>

namespace Kiln {

namespace {

const unsigned char* Bytes(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

} // namespace

std::string EncodeBase64(std::string_view bytes) {
    // Each started group of three bytes takes four characters: for 4 bytes, (4 + 2) / 3 = 2 groups
    // and 8 characters.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0'); // + 1 for the terminator that OpenSSL writes
    EVP_EncodeBlock(Bytes(text), Bytes(bytes), static_cast<int>(bytes.size()));
    text.pop_back();
    return text;
}

std::string DecodeBase64(std::string_view text) {
    text = Trim(text);
    const std::size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    std::string bytes(text.size() / 4 * 3, '\0');
    const int size = EVP_DecodeBlock(Bytes(bytes), Bytes(text), static_cast<int>(text.size()));
    if (size >= 0 && static_cast<std::size_t>(size) == bytes.size() && text.size() % 4 == 0) {
        // OpenSSL counts padding as zero bytes: "TQ==" comes back as three bytes, and cutting two
        // leaves "M".
        bytes.resize(bytes.size() - padding);
        // OpenSSL accepts some malformed texts: only a valid one encodes to itself again.
        if (EncodeBase64(bytes) == text) return bytes;
    }
    throw FormatError("The text isn't valid Base64.");
}

} // namespace Kiln
