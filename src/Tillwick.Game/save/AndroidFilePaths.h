#pragma once

#include <string>

namespace Quorvel::Tillwick {

// The device's internal and external folders for the game's files. On a desktop, both are the same.
class AndroidFilePaths {
public:
    static const std::string& GetInternalSavePath();
    static const std::string& GetExternalSavePath();
};

} // namespace Quorvel::Tillwick
