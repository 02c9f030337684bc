#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Game/shop/page/IMainShopData.h"
#include "Tillwick.Game/shop/page/MainShopContentData.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class GameService;
class PlotFactors;
class Purchases;
class TechTreeMultipliers;

// The shop of the farm that is shown: the sections of its page, and the upgrades that the player doesn't own
// yet, cheapest first.
class MainShopData : public IMainShopData {
public:
    MainShopData(const GameService& game, const Purchases& purchases, const TechTreeMultipliers& research,
                 const PlotFactors& factors);

    const std::vector<MainShopContentData> Content;

    // The section to which the page scrolls once it is open, or null.
    Kiln::Property<const MainShopContentData*> ScrollToContent{nullptr};
    // Requests the first section of this type. If there is none, the page stays where it is.
    void ScrollToType(const std::string& type);

    Kiln::Stream<Items> CashBuyableUpgradeItems() const override { return _cashItems; }
    Kiln::Stream<Items> SeedBuyableUpgradeItems() const override { return _seedItems; }
    Kiln::Stream<Items> SeedItemsToAdvise() const override;
    Kiln::Stream<bool> ShoeboxesWait() const override { return _shoeboxesWait; }

private:
    const GameService& _game;
    const PlotFactors& _factors;
    const Kiln::ReadOnlyProperty<Items> _cashItems;
    const Kiln::ReadOnlyProperty<Items> _seedItems;
    const Kiln::ReadOnlyProperty<bool> _shoeboxesWait;
};

} // namespace Quorvel::Tillwick
