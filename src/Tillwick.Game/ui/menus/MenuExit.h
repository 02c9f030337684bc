#pragma once

#include <map>
#include <string>

namespace Quorvel::Tillwick {

// Tells that a menu was closed, and why.
struct MenuExit {
    std::string menu;
    std::string exitReason;

    std::map<std::string, std::string> asDictionary() const {
        return {{"Dialog", menu}, {"ExitReason", exitReason}};
    }
};

} // namespace Quorvel::Tillwick
