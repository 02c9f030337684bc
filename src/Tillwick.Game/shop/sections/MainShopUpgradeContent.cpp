/*
 * Shows rows for up to ten upgrades on offer and hides the section while there are none. OnCreated
 * picks the list by the section's type, and each new list goes to ShowRows. That matches it with
 * _rows by upgrade id: known rows move, new ones are made and the rest are destroyed.
 */
#include "Tillwick.Game/shop/sections/MainShopUpgradeContent.h"

#include "Tillwick.Game/farm/upgrades/BuyableUpgradeItem.h"
#include "Tillwick.Game/shop/page/MainShopData.h"
#include "Tillwick.Game/shop/page/MainShopSection.h"
#include "Tillwick.Game/shop/page/UpgradeItemMgr.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<MainShopUpgradeContent> listed;

void MainShopUpgradeContent::OnCreated() {
    auto& section = *Get<MainShopSection>();
    // Every type other than "CoinUpgrades" sells for seeds.
    const auto offered = section.Data().Type == "CoinUpgrades" ? _shop->CashBuyableUpgradeItems()
                                                               : _shop->SeedBuyableUpgradeItems();
    Add(offered.Subscribe([this](const IMainShopData::Items& items) { ShowRows(items); }));
    section.IsVisible.Follow(offered.Map([](const IMainShopData::Items& items) { return !items.empty(); }));
}

// Keeps existing rows as they are, because the finger may be on one.
void MainShopUpgradeContent::ShowRows(const IMainShopData::Items& offered) {
    constexpr std::size_t UpgradesShown = 10;
    const auto& section = *Get<MainShopSection>();
    const std::size_t countBefore = _rows.size();
    auto before = std::exchange(_rows, {});
    for (std::size_t place = 0; place < std::min(UpgradesShown, offered.size()); ++place) {
        const auto& item = offered[place];
        // Extracting takes the row out of the old map, so what remains there after the loop is no
        // longer offered.
        auto known = before.extract(item->Item->id);
        auto& row = known ? *known.mapped() : UpgradeItemMgr::MakeRow(section, item);
        row.SetSiblingIndex(place);
        _rows.emplace(item->Item->id, row);
    }
    for (const auto& [_, row] : before)
        row->Destroy();
    // Made at most once: going from 10 rows to 9 adds the gap, and going on to 8 adds no second
    // one.
    if (_rows.size() < countBefore && !_gap) _gap = section.MakeGap();
}

} // namespace Quorvel::Tillwick
