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
    // The player is through with the sun: its coins are claimed, or it was never called.
    bool EndsSun() const {
        return exitReason == "SunProfitsClaimed" || (menu == "sunEntryMenu" && exitReason == "BackButton");
    }
};

} // namespace Quorvel::Tillwick
