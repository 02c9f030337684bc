/*
 * Keeps the front of the coin list at hand and buys repeatedly while a price is held. Begin stores
 * the pressed upgrade and starts a stream of ticks, each of which calls BuyNext until a stop
 * condition ends the stream.
 */
#include "Tillwick.Game/shop/page/UpgradeHold.h"

#include "Kiln/input/Input.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/touch/HeldButtons.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/upgrades/BuyableUpgradeItem.h"
#include "Tillwick.Game/shop/page/MainShopData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UpgradeHold> listed;

void UpgradeHold::OnCreated() {
    Add(_shop->CashBuyableUpgradeItems().Subscribe([this](const IMainShopData::Items& offered) {
        _cheapest = offered.empty() ? nullptr : offered.front();
    }));
}

void UpgradeHold::Begin(std::shared_ptr<BuyableUpgradeItem> upgrade) {
    _held = std::move(upgrade);
    // Begins so slowly that a short tap ends before the first purchase here: the tap itself buys.
    const auto perSecond = Kiln::Curve::Linear(0, 2, 3, 15);
    _hold = RXExt::AnimationCurveObservable(perSecond)
                .TakeUntil(Kiln::PointerExits(Object()))
                .TakeWhile([](std::int64_t) { return Kiln::Input::Current().Pointer().canClick; })
                .Subscribe([this](std::int64_t) { BuyNext(); });
}

void UpgradeHold::BuyNext() {
    // The exchange empties _held, so later ticks take _cheapest. The local copy keeps the upgrade
    // alive even if the purchase changes the list and thereby _cheapest.
    const auto next = _held ? std::exchange(_held, nullptr) : _cheapest;
    if (next) _purchases->BuyCashUpgrade(*next, next->GetPlotManager());
}

} // namespace Quorvel::Tillwick
