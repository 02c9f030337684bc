#pragma once

#include <string>

// Archives that come with the game.
namespace Quorvel::BuiltInCompressedDataService {

std::string GetPathToBuiltInPackage(const std::string& packageName);
bool Exists(const std::string& packagePath);
// Raises an error when it can't be read or written.
void ExtractToPath(const std::string& destination, const std::string& packagePath);

} // namespace Quorvel::BuiltInCompressedDataService
