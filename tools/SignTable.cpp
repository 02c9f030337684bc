#include "Kiln/base/Files.h"
#include "Kiln/base/Settings.h"
#include "Tillwick.Core/data/MessageSigner.h"

#include <cstdio>
#include <exception>

// SignTable INPUT OUTPUT: adds the signature without which the game rejects a table, or replaces an old one.
// The key is the setting "SigningKey" of the game's settings file.
int main(int argc, char** argv) {
    if (argc != 3) {
        std::fprintf(stderr, "Usage: SignTable INPUT OUTPUT\n");
        return 2;
    }
    try {
        const Kiln::Settings settings(Kiln::Settings::DefaultPath());
        const Quorvel::MessageSigner signer(settings.Text("SigningKey"));
        Kiln::WriteFileWhole(argv[2], signer.Resign(Kiln::ReadFile(argv[1])));
        return 0;
    } catch (const std::exception& e) {
        std::fprintf(stderr, "SignTable: %s\n", e.what());
        return 1;
    }
}
