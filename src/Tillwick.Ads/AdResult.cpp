/*
 * Turns the result of an ad into texts for reports; a minimum price of 0 counts as none and is
 * left out.
 */
#include "Tillwick.Ads/AdResult.h"

#include "Kiln/base/EnumText.h"

namespace Quorvel::Tillwick {

std::map<std::string, std::string> AdResult::asDictionary() const {
    std::map<std::string, std::string> texts{{"Placement", Kiln::EnumText(placement)},
                                             {"Result", Kiln::EnumText(result)}};
    if (floorValue > 0) texts.emplace("Floor", std::to_string(floorValue));
    return texts;
}

} // namespace Quorvel::Tillwick
