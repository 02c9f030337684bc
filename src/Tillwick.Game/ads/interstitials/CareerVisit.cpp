/*
 * Follows a career visit across menu changes and returns true when it ends straight from the
 * career screen to no menu after a claim.
 */
#include "Tillwick.Game/ads/interstitials/CareerVisit.h"

#include <algorithm>
#include <array>
#include <utility>

namespace Quorvel::Tillwick {

static bool IsRelated(MenuId menu) {
    using enum MenuId;
    constexpr std::array RelatedMenus{FarmerCareerRewardPopup, FarmMastery, FarmerCareerTutorialPopup};
    return std::ranges::find(RelatedMenus, menu) != RelatedMenus.end();
}

bool CareerVisit::OnMenuChanged(MenuId previous, MenuId current) {
    if (current == MenuId::FarmerCareerScreen) _isActive = true;
    if (!_isActive || current == MenuId::FarmerCareerScreen || IsRelated(current)) return false;
    _isActive = false;
    const bool isClosed = previous == MenuId::FarmerCareerScreen && current == MenuId::None;
    // The exchange stands first so that it runs however the visit ends; behind the &&, a claim
    // could carry over into the next visit.
    return std::exchange(_hasCountedClaim, false) && isClosed;
}

} // namespace Quorvel::Tillwick
