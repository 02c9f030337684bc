/*
 * Finds zip archives in the game's assets folder by name and unpacks them into a given folder.
 */
#include "ORBSDK.ContentManagement/downloads/BuiltInCompressedDataService.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Files.h"
#include "Tillwick.Core/data/ZipUtils.h"

#include <filesystem>

namespace Quorvel::BuiltInCompressedDataService {

std::string GetPathToBuiltInPackage(const std::string& packageName) {
    // The name comes without its ending: "catalog" leads to "catalog.zip".
    return Kiln::ApplicationFacts::Current().assetsPath + "/" + packageName + ".zip";
}

bool Exists(const std::string& packagePath) { return std::filesystem::exists(packagePath); }

void ExtractToPath(const std::string& destination, const std::string& packagePath) {
    // The whole archive is read into memory before it is unpacked.
    ZipUtils::ExtractZip(Kiln::ReadFile(packagePath), destination);
}

} // namespace Quorvel::BuiltInCompressedDataService
