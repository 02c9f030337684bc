/*
 * Encrypts text with AES-256 and a fixed key, and carries the result as Base64 so that it can be
 * kept as text. Encrypt ciphers and then encodes, Decrypt does the reverse, and both share Cipher.
 */
#include "Tillwick.Core/data/EncryptorImpl.h"

#include "Kiln/base/Base64.h"
#include "Kiln/base/Error.h"

#include <openssl/evp.h>

#include <memory>

namespace Quorvel {

namespace {

constexpr std::size_t keySize = 32;
constexpr std::size_t blockSize = 16;

// The values are those that EVP_CipherInit_ex takes for its direction.
enum class Direction { Decrypt = 0, Encrypt = 1 };

// Encrypts or decrypts the whole text.
std::string Cipher(std::string_view input, const std::string& key, Direction direction) {
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                                 &EVP_CIPHER_CTX_free);
    const auto* keyBytes = reinterpret_cast<const unsigned char*>(key.data());
    const auto* in = reinterpret_cast<const unsigned char*>(input.data());
    // Encryption pads to whole blocks, so 20 bytes become 32: the update writes 16 and the final
    // call 16. One extra block is always enough.
    std::string output(input.size() + blockSize, '\0');
    auto* out = reinterpret_cast<unsigned char*>(output.data());
    int size = 0;
    int rest = 0;
    const bool done = EVP_CipherInit_ex(cipher.get(), EVP_aes_256_ecb(), nullptr, keyBytes, nullptr,
                                        static_cast<int>(direction)) &&
                      EVP_CipherUpdate(cipher.get(), out, &size, in, static_cast<int>(input.size())) &&
                      EVP_CipherFinal_ex(cipher.get(), out + size, &rest);
    // When decrypting, the final call checks the padding, which is where a wrong key usually
    // shows.
    if (!done) throw Kiln::FormatError("The text is damaged or was encrypted with another key.");
    output.resize(static_cast<std::size_t>(size + rest));
    return output;
}

} // namespace

EncryptorImpl::EncryptorImpl(std::string key) : _keyArray(std::move(key)) {
    // OpenSSL gets only a pointer to the key and reads 32 bytes from it, so a shorter key must not
    // get past this point.
    if (_keyArray.size() != keySize) throw Kiln::ArgumentError("The encryption key must have 32 characters.");
}

std::string EncryptorImpl::Encrypt(std::string_view text) const {
    return Kiln::EncodeBase64(Cipher(text, _keyArray, Direction::Encrypt));
}

std::string EncryptorImpl::Decrypt(std::string_view text) const {
    return Cipher(Kiln::DecodeBase64(text), _keyArray, Direction::Decrypt);
}

} // namespace Quorvel
