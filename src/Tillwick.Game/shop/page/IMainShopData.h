#pragma once

#include "Kiln/streams/Property.h"

#include <memory>
#include <vector>

namespace Quorvel::Tillwick {

class BuyableUpgradeItem;

// What the shop offers on the farm that is shown.
class IMainShopData {
public:
    using Items = std::vector<std::shared_ptr<BuyableUpgradeItem>>;

    virtual ~IMainShopData() = default;
    virtual Kiln::Stream<Items> CashBuyableUpgradeItems() const = 0;
    virtual Kiln::Stream<Items> SeedBuyableUpgradeItems() const = 0;
    // Those for seeds that bring more than they cost, or that the player can't pay yet.
    virtual Kiln::Stream<Items> SeedItemsToAdvise() const = 0;
    virtual Kiln::Stream<bool> ShoeboxesWait() const = 0; // to be opened

    // Something can be bought that couldn't when the player last left the shop.
    const Kiln::Property<bool> HasNewUpgrades{false};
};

} // namespace Quorvel::Tillwick
