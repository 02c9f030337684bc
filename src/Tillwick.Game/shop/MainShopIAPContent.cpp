/*
 * Fills a shop section with a row for each product in IAPManager::Items that counts as a gem shop
 * pack. This happens once, on creation, so products added to Items later get no row.
 */
#include "Tillwick.Game/shop/MainShopIAPContent.h"

#include "Tillwick.Game/offers/CouponGrant.h"
#include "Tillwick.Game/shop/IAPMenuItem.h"
#include "Tillwick.Game/shop/MainShopSection.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<MainShopIAPContent> listed;

void MainShopIAPContent::OnCreated() {
    for (const auto& [_, item] : IAPManager::Items)
        if (EligibleGemPacks::IsGemShopPack(*item)) IAPMenuItem::MakeRow(*Get<MainShopSection>(), item);
}

} // namespace Quorvel::Tillwick
