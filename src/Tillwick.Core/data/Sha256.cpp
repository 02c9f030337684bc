/*
 * Hashes the bytes exactly as given, so even a different line end changes the result, which has 64
 * lower-case digits.
 */
#include "Tillwick.Core/data/Sha256.h"

#include <openssl/evp.h>

namespace Quorvel {

std::string Sha256(std::string_view text) {
    unsigned char hash[EVP_MAX_MD_SIZE];
    unsigned int size = 0;
    EVP_Digest(text.data(), text.size(), hash, &size, EVP_sha256(), nullptr);
    std::string digits;
    // The high half comes first: 163 is 10 * 16 + 3, so "a3".
    for (unsigned int i = 0; i < size; ++i)
        digits.append({"0123456789abcdef"[hash[i] / 16], "0123456789abcdef"[hash[i] % 16]});
    return digits;
}

} // namespace Quorvel
