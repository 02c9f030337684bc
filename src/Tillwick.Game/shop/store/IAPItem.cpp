/*
 * Reads a product's type from text and lists the store's data about the product for display.
 */
#include "Tillwick.Game/shop/store/IAPItem.h"

#include "Tillwick.Core/data/ToEnum.h"

namespace Quorvel::Tillwick {

IAPType IAPItem::toIAPType(const std::string& text) { return RXExt::ToEnum<Tillwick::IAPType>(text); }

std::map<std::string, std::string> IAPItem::asDictionary() const {
    const auto& told = *StoreProduct;
    if (!told) return {{"Error", "The store has sent no data about " + StoreProductId}};
    const auto& title = told->Title;
    const auto bracket = title.find('('); // comes after a space
    // Cuts the bracket and the space before it: "Gems (Farm)" has it at 5, and the first 4
    // characters remain. A title that starts with a bracket stays whole, because 0 - 1 would wrap
    // around.
    const bool hasBracket = bracket != std::string::npos && bracket > 0;
    return {{"Title", hasBracket ? title.substr(0, bracket - 1) : title},
            {"Description", told->Description},
            {"Price", told->Price}};
}

} // namespace Quorvel::Tillwick
