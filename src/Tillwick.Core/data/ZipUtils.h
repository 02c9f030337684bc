#pragma once

#include <string>
#include <string_view>
#include <vector>

// Zip archives. Whatever fails raises an error.
namespace Quorvel::ZipUtils {

// Packs everything in the folder.
void CompressToZip(const std::string& sourceFolder, const std::string& archivePath);

// Packs these files of the folder under their bare names. Skips missing ones. If it fails, no archive is
// left.
void CompressToZip(const std::string& sourceFolder, const std::vector<std::string>& fileNames,
                   const std::string& archivePath);

// Unpacks an archive and replaces existing files. An archive with an entry that would lie outside the
// destination is refused as a whole.
void ExtractZip(std::string_view bytes, const std::string& destination);

} // namespace Quorvel::ZipUtils
