#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Subscription.h"

#include <memory>

namespace Quorvel::Tillwick {

class BuyableUpgradeItem;
class MainShopData;
class Purchases;

// Who holds the price of an upgrade for coins goes on buying, faster and faster: after that one always the
// cheapest, until the finger leaves this section or scrolls.
class UpgradeHold : public Kiln::Component {
public:
    void OnCreated() override;
    void OnDisabled() override { _hold.End(); }

    // The finger has come down on its price.
    void Begin(std::shared_ptr<BuyableUpgradeItem> upgrade);

private:
    void BuyNext();

    Kiln::Need<const MainShopData> _shop{*this};
    Kiln::Need<Purchases> _purchases{*this};
    std::shared_ptr<BuyableUpgradeItem> _held; // until it is bought
    std::shared_ptr<BuyableUpgradeItem> _cheapest;
    Kiln::Subscription _hold;
};

} // namespace Quorvel::Tillwick
