#pragma once

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// Another game of the maker. The text that invites to it is "XPromo." and its code.
struct XPromoApp {
    std::string Code;
    std::string Name;
    std::string Picture;
    std::string Package; // how a phone knows it
    std::string Link;    // to its page in the shop; the page is told which game led there

    static std::vector<XPromoApp> Parse();
};

} // namespace Quorvel::Tillwick
