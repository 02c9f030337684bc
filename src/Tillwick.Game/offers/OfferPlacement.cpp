/*
 * Turns a saved list of placements back into enum values, in the order of the save and with any
 * repeats.
 */
#include "Tillwick.Game/offers/OfferPlacement.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Core/log/Debug.h"

#include <algorithm>

namespace Quorvel::Tillwick {

std::vector<OfferPlacement> JSONToOfferPlacements(const Kiln::Json& json) {
    const auto known = Kiln::EnumValues<OfferPlacement>();
    std::vector<OfferPlacement> placements;
    for (const auto& item : json.Items()) {
        const auto found = std::ranges::find_if(known, [&](OfferPlacement placement) {
            // An item matches by name or by number: "afterPlotSevenHarvest" and "1" give the same
            // placement. Reordering the enum would therefore change the meaning of numbers in
            // existing saves.
            return item.Text() == Kiln::EnumText(placement) ||
                   item.Text() == std::to_string(static_cast<int>(placement));
        });
        if (found != known.end()) {
            placements.push_back(*found);
        } else {
            Debug::LogWarning("[FTD] unknown OfferPlacement '" + item.Text() +
                              "' skipped — remaining placements kept");
        }
    }
    return placements;
}

} // namespace Quorvel::Tillwick
