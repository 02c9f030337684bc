#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Kiln {
template <class T> class JsonTable;
} // namespace Kiln

namespace Quorvel {

class MessageSigner;

// A file of a bundle that a server has for the game.
struct PublishedFile {
    std::string Name; // from the bundle's key on, as in "Spring/Prefabs/Popup.yaml"
    std::uint32_t Bytes = 0;
    std::string Checksum;

    static PublishedFile Of(std::string name, std::string_view content);
    bool IsWhole(std::string_view content) const;

    static const Kiln::JsonTable<PublishedFile>& JsonFields();
};

// All files that a server has for one version of the game, as a text that is signed like the tables.
struct PublishedCatalog {
    std::vector<PublishedFile> Files;

    static std::string FileName(); // for this version, as in "catalog_1.2.json"
    // Raises a FormatError for a text that isn't ours.
    static PublishedCatalog Read(const std::string& text, const MessageSigner& signer);
    std::string Write(const MessageSigner& signer) const;

    static const Kiln::JsonTable<PublishedCatalog>& JsonFields();
};

} // namespace Quorvel
