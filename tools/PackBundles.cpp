#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Files.h"
#include "Kiln/base/Settings.h"
#include "ORBSDK.ContentManagement/catalog/published/PublishedCatalog.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Core/data/MessageSigner.h"
#include "Tillwick.Core/data/Sha256.h"

#include <cstdio>
#include <exception>
#include <filesystem>

// PackBundles FOLDER FILE...: writes a catalog of these files into the folder, and the catalog's checksum.
// With the catalog, this version of the game finds the files on a server. It is signed with the setting
// "SigningKey", like the tables.
int main(int argc, char** argv) {
    if (argc < 2) {
        std::fprintf(stderr, "Usage: PackBundles FOLDER FILE...\n");
        return 2;
    }
    try {
        namespace fs = std::filesystem;
        Kiln::ApplicationFacts::Current().version = Quorvel::Consts::GameVersion;
        const fs::path folder = argv[1];
        Quorvel::PublishedCatalog catalog;
        for (const fs::path file : std::vector(argv + 2, argv + argc))
            catalog.Files.push_back(
                Quorvel::PublishedFile::Of(file.lexically_relative(folder), Kiln::ReadFile(file)));

        const Kiln::Settings settings(Kiln::Settings::DefaultPath());
        const auto text = catalog.Write(Quorvel::MessageSigner(settings.Text("SigningKey")));
        const fs::path path = folder / Quorvel::PublishedCatalog::FileName();
        Kiln::WriteFileWhole(path, text);
        Kiln::WriteFileWhole(fs::path(path).replace_extension(".hash"), Quorvel::Sha256(text));
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "PackBundles: %s\n", error.what());
        return 1;
    }
}
