#pragma once

#include <string>
#include <vector>

namespace Quorvel::Tillwick::RecurringOfferSegmentFilter {

// Returns the bundles that the catalog offers to players of this segment.
std::vector<std::string> Filter(const std::vector<std::string>& bundleIds, const std::string& segment);

} // namespace Quorvel::Tillwick::RecurringOfferSegmentFilter
