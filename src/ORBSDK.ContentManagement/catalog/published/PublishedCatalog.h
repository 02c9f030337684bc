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

// A file of a bundle that the game can download from a server.
struct PublishedFile {
    std::string Name; // begins with the bundle's key: "Spring/Prefabs/Popup.yaml"
    std::uint32_t Bytes = 0;
    std::string Checksum;

    static PublishedFile Of(std::string name, std::string_view content);
    bool IsWhole(std::string_view content) const;

    static const Kiln::JsonTable<PublishedFile>& JsonFields();
};

// Lists all files that a server has for one version of the game. Its text is signed like the tables.
struct PublishedCatalog {
    std::vector<PublishedFile> Files;

    static std::string FileName(); // for this version, as in "catalog_1.2.json"
    // Raises a FormatError for an invalid signature or a file outside the folder.
    static PublishedCatalog Read(const std::string& text, const MessageSigner& signer);
    std::string Write(const MessageSigner& signer) const;

    static const Kiln::JsonTable<PublishedCatalog>& JsonFields();
};

} // namespace Quorvel
