/*
 * Converts the list of downloadable files to and from signed JSON text, and describes single files
 * by size and checksum so that their content can be checked later. Reading checks the signature
 * first, then parses, then checks the file names, so a caller gets either a catalog that passed
 * all of this or an error.
 */
#include "ORBSDK.ContentManagement/catalog/published/PublishedCatalog.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/json/JsonTable.h"
#include "Tillwick.Core/data/FolderPath.h"
#include "Tillwick.Core/data/MessageSigner.h"
#include "Tillwick.Core/data/Sha256.h"

namespace Quorvel {

PublishedFile PublishedFile::Of(std::string name, std::string_view content) {
    // The size is stored in 32 bits, so a file must be smaller than 4 GiB.
    return {std::move(name), static_cast<std::uint32_t>(content.size()), Sha256(content)};
}

bool PublishedFile::IsWhole(std::string_view content) const {
    // The size is compared first, which spares hashing a file that was cut short.
    return content.size() == Bytes && Sha256(content) == Checksum;
}

const Kiln::JsonTable<PublishedFile>& PublishedFile::JsonFields() {
    static const auto table = Kiln::JsonTable<PublishedFile>()
                                  .Required("name", &PublishedFile::Name)
                                  .Required("bytes", &PublishedFile::Bytes)
                                  .Required("sha256", &PublishedFile::Checksum);
    return table;
}

std::string PublishedCatalog::FileName() {
    // The version in the name gives each version of the game its own catalog, on the server as
    // well as on the device.
    return "catalog_" + Kiln::ApplicationFacts::Current().version + ".json";
}

PublishedCatalog PublishedCatalog::Read(const std::string& text, const MessageSigner& signer) {
    if (!signer.Verify(text)) throw Kiln::FormatError("The catalog's signature is invalid.");
    const auto json = Kiln::Json::Parse(std::string(MessageSigner::Content(text)));
    auto catalog = Kiln::FromJson<PublishedCatalog>(json);
    // The names later become paths below the content folder, to which downloads are written. One
    // bad name rejects the whole catalog.
    for (const auto& file : catalog.Files)
        if (!StaysInside(file.Name))
            throw Kiln::FormatError("The catalog names a file outside its folder: " + file.Name + ".");
    return catalog;
}

std::string PublishedCatalog::Write(const MessageSigner& signer) const {
    return signer.Sign(Kiln::ToJson(*this).Print());
}

const Kiln::JsonTable<PublishedCatalog>& PublishedCatalog::JsonFields() {
    static const auto table = Kiln::JsonTable<PublishedCatalog>().Field("files", &PublishedCatalog::Files);
    return table;
}

} // namespace Quorvel
