#pragma once

#include <map>
#include <string>

namespace Quorvel::Tillwick {

// Reports that a menu was closed, and why.
struct MenuExit {
    std::string menu;
    std::string exitReason;

    std::map<std::string, std::string> asDictionary() const {
        return {{"Dialog", menu}, {"ExitReason", exitReason}};
    }
    // Whether the player is done with the sun: its coins are claimed, or they left its menu without an ad.
    bool EndsSun() const {
        return exitReason == "SunProfitsClaimed" || (menu == "sunEntryMenu" && exitReason == "BackButton");
    }
};

} // namespace Quorvel::Tillwick
