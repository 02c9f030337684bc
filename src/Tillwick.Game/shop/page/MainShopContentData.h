#pragma once

#include <string>

namespace Quorvel::Tillwick {

// A section of the shop's page. Sections are compared by their address, because a type may occur twice.
struct MainShopContentData {
    std::string ID;
    std::string Type; // names the template that shows it, Farmshop/Content/...
    std::string LocKey;
};

} // namespace Quorvel::Tillwick
