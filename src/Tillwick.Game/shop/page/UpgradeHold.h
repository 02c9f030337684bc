#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Subscription.h"

#include <memory>

namespace Quorvel::Tillwick {

class BuyableUpgradeItem;
class MainShopData;
class Purchases;

// While the price of an upgrade for coins is held, buys faster and faster: first that upgrade, then always
// the cheapest. Stops when the finger leaves this section or scrolls.
class UpgradeHold : public Kiln::Component {
public:
    void OnCreated() override;
    void OnDisabled() override { _hold.End(); }

    // To be called when the upgrade's price is pressed.
    void Begin(std::shared_ptr<BuyableUpgradeItem> upgrade);

private:
    void BuyNext();

    Kiln::Need<const MainShopData> _shop{*this};
    Kiln::Need<Purchases> _purchases{*this};
    std::shared_ptr<BuyableUpgradeItem> _held; // the upgrade to buy first, until it is bought
    std::shared_ptr<BuyableUpgradeItem> _cheapest;
    Kiln::Subscription _hold;
};

} // namespace Quorvel::Tillwick
