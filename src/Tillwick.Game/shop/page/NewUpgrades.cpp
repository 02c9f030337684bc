/*
 * Reduces the coin upgrades and the advised seed upgrades to one count of what can be bought now,
 * and compares it with a remembered minimum. That minimum follows the count downwards at once, but
 * goes up only when the shop's menu is left. AreThere is therefore true while the count is above
 * its lowest value since then.
 */
#include "Tillwick.Game/shop/page/NewUpgrades.h"

#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/farm/upgrades/BuyableUpgradeItem.h"
#include "Tillwick.Game/shop/page/IMainShopData.h"
#include "Tillwick.Game/ui/UIState.h"

#include <algorithm>
#include <functional>

namespace Quorvel::Tillwick {

// How many of the items can be bought now.
static Kiln::Stream<int> itemsAvailable(const Kiln::Stream<IMainShopData::Items>& items) {
    return items
        .SwitchMap([](const IMainShopData::Items& list) {
            std::vector<Kiln::Stream<int>> counts;
            for (const auto& item : list)
                counts.push_back(
                    item->ItemBuyableObservable().Map([](bool buyable) { return buyable ? 1 : 0; }));
            return Kiln::CombineLatest(counts, 0, std::plus<int>());
        })
        .Distinct();
}

NewUpgrades::NewUpgrades(const UIState& uiState, const IMainShopData& shop) {
    const auto available = Kiln::CombineLatest(itemsAvailable(shop.CashBuyableUpgradeItems()),
                                               itemsAvailable(shop.SeedItemsToAdvise()), std::plus<int>())
                               .ToProperty();
    _subscriptions.Add(
        available.Subscribe([this](int count) { _minimumSeen.Set(std::min(_minimumSeen.Value(), count)); }));
    // Suppose 3 can be bought on leaving, then 1, then 2: the minimum is 1, and 1 < 2 makes
    // AreThere true.
    _subscriptions.Add(uiState.Left(MenuId::FarmImprovementsFullscreen).Subscribe([this, available](bool) {
        _minimumSeen.Set(available.Value());
    }));
    AreThere.Follow(Kiln::CombineLatest(_minimumSeen, available, std::less<int>()));
}

} // namespace Quorvel::Tillwick
