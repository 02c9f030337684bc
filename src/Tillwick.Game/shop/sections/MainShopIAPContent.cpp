/*
 * Adds the gem packs once, then makes or removes the row for daily gems whenever its availability
 * is reported.
 */
#include "Tillwick.Game/shop/sections/MainShopIAPContent.h"

#include "Tillwick.Game/shop/gems/GemSubscriptionService.h"
#include "Tillwick.Game/shop/page/IAPMenuItem.h"
#include "Tillwick.Game/shop/page/MainShopSection.h"
#include "Tillwick.Game/shop/store/CouponGrant.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<MainShopIAPContent> listed;

void MainShopIAPContent::OnCreated() {
    for (const auto& [_, item] : IAPManager::Items)
        if (EligibleGemPacks::IsGemShopPack(*item)) IAPMenuItem::MakeRow(*Get<MainShopSection>(), *item);
    Add(_gemSubscriptionService->IsAvailable.Subscribe([this](bool isAvailable) {
        // Removing the old row first prevents a second one if true is reported twice.
        if (_dailyGemsMenuItem) _dailyGemsMenuItem->Destroy();
        _dailyGemsMenuItem = {};
        if (!isAvailable) return;
        _dailyGemsMenuItem = &Get<MainShopSection>()->MakeRow("Farmshop/Items/IAPItemDailyGems");
        // New rows are added at the end, so this one has to be moved above the packs.
        _dailyGemsMenuItem->SetSiblingIndex(0);
    }));
}

} // namespace Quorvel::Tillwick
