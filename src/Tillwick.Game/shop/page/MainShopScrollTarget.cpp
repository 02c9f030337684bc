/*
 * Turns the shop's shared request to scroll into a yes or no for this section, by comparing
 * addresses, and clears it when told to.
 */
#include "Tillwick.Game/shop/page/MainShopScrollTarget.h"

#include "Tillwick.Game/shop/page/MainShopData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<MainShopScrollTarget> listed;

Kiln::Stream<bool> MainShopScrollTarget::Requests() const {
    return _shop->ScrollToContent.Map(
        [this](const MainShopContentData* wanted) { return wanted == &*_section; });
}

// A request left standing would make BeginVisit skip its own choice on the next visit.
void MainShopScrollTarget::ForgetRequest() { _shop->ScrollToContent.Set(nullptr); }

} // namespace Quorvel::Tillwick
