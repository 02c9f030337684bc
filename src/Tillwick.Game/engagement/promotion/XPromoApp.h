#pragma once

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// Another game of the maker. The key of the text that promotes it is "XPromo." and its code.
struct XPromoApp {
    std::string Code;
    std::string Name;
    std::string Picture;
    std::string Package; // its application id on phones
    std::string Link;    // address of its page in the store, to which this game's id is added

    static std::vector<XPromoApp> Parse();
};

} // namespace Quorvel::Tillwick
