#pragma once

#include <string>

// Archives that come with the game.
namespace Quorvel::BuiltInCompressedDataService {

std::string GetPathToBuiltInPackage(const std::string& packageName);
bool Exists(const std::string& packagePath);
// Raises an error if unpacking fails.
void ExtractToPath(const std::string& destination, const std::string& packagePath);

} // namespace Quorvel::BuiltInCompressedDataService
