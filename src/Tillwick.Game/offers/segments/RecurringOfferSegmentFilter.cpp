/*
 * Narrows a list of bundle ids to those whose catalog item lists the segment, keeping their order
 * and any duplicates; ids that the catalog doesn't know are dropped silently.
 */
#include "Tillwick.Game/offers/segments/RecurringOfferSegmentFilter.h"

#include "Tillwick.Game/shop/store/IAPManager.h"

#include <algorithm>

namespace Quorvel::Tillwick::RecurringOfferSegmentFilter {

std::vector<std::string> Filter(const std::vector<std::string>& bundleIds, const std::string& segment) {
    std::vector<std::string> fitting;
    std::ranges::copy_if(bundleIds, std::back_inserter(fitting), [&segment](const std::string& id) {
        const auto item = IAPManager::Find(id);
        return item && item->AvailableSegments.contains(segment);
    });
    return fitting;
}

} // namespace Quorvel::Tillwick::RecurringOfferSegmentFilter
