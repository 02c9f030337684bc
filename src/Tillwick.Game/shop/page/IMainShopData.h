#pragma once

#include "Kiln/streams/Stream.h"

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
    // Upgrades for seeds that are cheap for the player and bring more than they cost.
    virtual Kiln::Stream<Items> SeedItemsToAdvise() const = 0;
    virtual Kiln::Stream<bool> ShoeboxesWait() const = 0; // the player has shoeboxes to open
};

} // namespace Quorvel::Tillwick
