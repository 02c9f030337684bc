#pragma once

#include <string>

namespace Quorvel::Tillwick {

// The folders that the device gives the game for its own files. A desktop has one for both.
class AndroidFilePaths {
public:
    static const std::string& GetInternalSavePath();
    static const std::string& GetExternalSavePath();
};

} // namespace Quorvel::Tillwick
