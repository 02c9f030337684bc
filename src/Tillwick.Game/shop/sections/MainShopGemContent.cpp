/*
 * Makes the rows for gem items once, on creation. It filters the shop's items, sorts pointers to
 * them by DisplayOrder and then adds rows in that order, since each new row goes to the end.
 */
#include "Tillwick.Game/shop/sections/MainShopGemContent.h"

#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/GameFeatures.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/gems/GemMenuItem.h"
#include "Tillwick.Game/shop/gems/GemShopManager.h"
#include "Tillwick.Game/shop/page/MainShopSection.h"

#include <algorithm>
#include <limits>

namespace Quorvel::Tillwick {

static const Kiln::Listed<MainShopGemContent> listed;

// Coins and seeds come first, then time skips, the shortest first.
static int DisplayOrder(const GemItem* item) {
    if (item->rewardType == GemRewardType::profitX3) return -2;
    if (item->rewardType == GemRewardType::claimSeedsWithoutReset) return -1;
    const int hours = item->TimeSkipHours();
    // An item without hours gets the largest int and goes last, while skips of 4 and 24 hours get
    // 4 and 24.
    return hours > 0 ? hours : std::numeric_limits<int>::max();
}

void MainShopGemContent::OnCreated() {
    std::vector<const GemItem*> items;
    // The reference matters: pointers to a loop copy would dangle after each pass.
    for (const auto& item : _gemShop->Items)
        if (!item.IsShoeboxGemReward() &&
            (item.rewardType != GemRewardType::profitX3 || _game->IsMainLocation()))
            items.push_back(&item);
    // Being stable, the sort leaves items with equal keys in the shop's own order.
    std::ranges::stable_sort(items, {}, DisplayOrder);
    for (const auto* item : items) {
        auto& row = GemMenuItem::MakeRow(*Get<MainShopSection>(), *item, "Farmshop/Items/GemUpgradeItem");
        // Hidden until the player knows what seeds are.
        if (item->rewardType == GemRewardType::claimSeedsWithoutReset)
            Add(RXExt::SubscribeToActive(_game->Player.Features->Seeds, row));
    }
}

} // namespace Quorvel::Tillwick
