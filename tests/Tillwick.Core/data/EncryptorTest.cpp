/*
 * Tests the two ways of protecting stored texts: encryption, which hides the text, and a sign line
 * put before it, which leaves the text readable but reveals edits. Both are compared with fixed
 * results, because a change in either format would make existing data unreadable or invalid.
 */
#include "Tillwick.Core/data/EncryptorImpl.h"
#include "Tillwick.Core/data/MessageSigner.h"

#include "Kiln/base/Base64.h"
#include "Kiln/base/Error.h"

#include <gtest/gtest.h>

using namespace Quorvel;

namespace {

const EncryptorImpl encryptor("0123456789abcdef0123456789ABCDEF");
const MessageSigner signer("schlüssel");

} // namespace

TEST(EncryptorImpl, ReadsWhatItWrote) {
    // The empty text and the one of exactly 16 bytes are the edge cases of a cipher with 16-byte
    // blocks.
    for (const std::string text : {"", "Hühner & Eier", "exactly 16 bytes", "{\"PlayerId\":\"7\"}"})
        EXPECT_EQ(encryptor.Decrypt(encryptor.Encrypt(text)), text);
    // All existing files have this form. Another AES-256-ECB program made this text.
    EXPECT_EQ(encryptor.Encrypt("farm"), "WNf2QoHvyjDnknQtLPh6bA==");
}

TEST(EncryptorImpl, RefusesWhatItDidNotWrite) {
    const std::string good = encryptor.Encrypt("a text of more than one block");
    // Cut to 20 or 24 characters, the Base64 holds 15 or 18 bytes, neither a multiple of 16. The
    // encoded "short" has only 5.
    for (const std::string& text : {std::string(), std::string("no base64!"), good.substr(0, 20),
                                    good.substr(0, 24), good + "AAAA", Kiln::EncodeBase64("short")})
        EXPECT_THROW(encryptor.Decrypt(text), Kiln::FormatError) << text;
    EXPECT_THROW(EncryptorImpl("0123456789abcdef0123456789ABCDEX").Decrypt(good), Kiln::FormatError);
    EXPECT_THROW(EncryptorImpl("short"), Kiln::ArgumentError);
}

TEST(MessageSigner, SignsTextsWhoseLineEndsMayChange) {
    for (const std::string text : {"", "id\tprice\r\n1\t2\r\n", "BABECAGE itself"}) {
        std::string sign = signer.Sign(text);
        EXPECT_TRUE(signer.Verify(sign));
        EXPECT_EQ(MessageSigner::Content(sign), text);
        // Carriage returns don't count for the check, whether they land in the sign or in the
        // text.
        sign.insert(3, "\r");
        EXPECT_TRUE(signer.Verify(sign + "\r"));
    }
    EXPECT_EQ(signer.Sign("farm"), "BABECAGEirTwK2h8K0bpt8STFGIHvQmigjgCa0NIx+/S18WprQo=\nfarm");
}

TEST(MessageSigner, NoticesEveryEdit) {
    const std::string sign = signer.Sign("1\t2\n");
    // One place for each part: the fixed 8-letter start, the 44 characters of Base64, the line
    // feed at 8 + 44 = 52, and the text that follows.
    for (const std::size_t place : {0u, 9u, 52u, 54u}) {
        std::string edited = sign;
        edited[place] ^= 1;
        EXPECT_FALSE(signer.Verify(edited)) << place;
    }
    for (const std::string text : {"", "1\t2\n", "BABECAGE"}) {
        EXPECT_FALSE(signer.Verify(text));
        EXPECT_EQ(MessageSigner::Content(text), text);
    }
    // Resign drops the old sign and signs the whole text, including the line added after it.
    EXPECT_EQ(signer.Resign(sign + "3\t4\n"), signer.Sign("1\t2\n3\t4\n"));
}
