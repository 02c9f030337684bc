#pragma once

#include <string>

namespace Quorvel::Tillwick {

// A section of the shop's page. Whoever asks for one means the object itself: its type may come twice.
struct MainShopContentData {
    std::string ID;
    std::string Type; // names the template that shows it, Farmshop/Content/...
    std::string LocKey;
};

} // namespace Quorvel::Tillwick
