/*
 * Builds the row for an upgrade, keeps its price button current and sends a tap to the right kind
 * of purchase. MakeRow passes the item along as the row's injected object; Init takes it from
 * there, fills in texts and pictures, and subscribes to price and availability. Upgrades for coins
 * are bought directly, while those for seeds may have to pass through a popup first.
 */
#include "Tillwick.Game/shop/page/UpgradeItemMgr.h"

#include "Kiln/input/Pointer.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/upgrades/BoosterTexts.h"
#include "Tillwick.Game/farm/upgrades/BuyableUpgradeItem.h"
#include "Tillwick.Game/shop/DangerousSeedsPopupMgr.h"
#include "Tillwick.Game/shop/page/MainShopSection.h"
#include "Tillwick.Game/shop/page/SeedUpgradeIncome.h"
#include "Tillwick.Game/shop/page/UpgradeHold.h"
#include "Tillwick.Game/ui/parts/PriceButton.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<UpgradeItemMgr> listed;

void UpgradeItemMgr::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UpgradeItemMgr>(info)
        .Field("UpgradeTitle", &UpgradeItemMgr::_upgradeTitle)
        .Field("UpgradeValue", &UpgradeItemMgr::_upgradeValue)
        .Field("UpgradePrice", &UpgradeItemMgr::_upgradePrice)
        .Field("Owner", &UpgradeItemMgr::_owner)
        .Field("Booster", &UpgradeItemMgr::_booster)
        .Operation("buy", &UpgradeItemMgr::buy);
}

Kiln::SceneObject& UpgradeItemMgr::MakeRow(const MainShopSection& section,
                                           const std::shared_ptr<BuyableUpgradeItem>& item) {
    auto& row = section.MakeRow(
        item->Item->CostsSeeds() ? "Farmshop/Items/SeedUpgradeItem" : "Farmshop/Items/CoinUpgradeItem", item);
    const auto& buy = row.Get<UpgradeItemMgr>()->_upgradePrice;
    // A section without an UpgradeHold still sells by single taps. Seed rows are left out because
    // BuyNext makes coin purchases only.
    if (auto* hold = section.Get<UpgradeHold>(); hold && !item->Item->CostsSeeds())
        row.Add(Kiln::PointerDowns(buy->Object()).Subscribe([hold, item, buy](const Kiln::PointerEvent&) {
            if (buy->IsInteractable()) hold->Begin(item);
        }));
    return row;
}

void UpgradeItemMgr::Init(const std::shared_ptr<BuyableUpgradeItem>& item, const BoosterTexts& texts) {
    _item = item;
    const auto& upgrade = *item->Item;
    Object().SetName("UpgradeItem_" + upgrade.id);
    _upgradeTitle->SetText(texts.getTitle(upgrade));
    _upgradeValue->SetText(texts.getText(upgrade));
    // A global upgrade belongs to no single plot, so its row keeps the picture it was made with.
    if (!upgrade.isGlobal) _owner->SetPicture({upgrade.PlotName});
    _booster->SetPicture({"upgrades/" + BoosterTexts::upgradeBgName(upgrade)});
    Object().Add(item->Price.Subscribe([this](BigDouble price) { _upgradePrice->SetPrice(price); }));
    Object().Add(
        item->ItemBuyableObservable().Subscribe([this](bool buyable) { _upgradePrice->SetReady(buyable); }));
}

void UpgradeItemMgr::buy() {
    auto* plot = _item->GetPlotManager();
    if (!_item->Item->CostsSeeds()) return _purchases->BuyCashUpgrade(*_item, plot);
    // The comparison is strict: at a price of 50, 101 seeds buy at once, but 100 lead to the
    // popup.
    if (_game->CurrentLocation.PrestigePoints.Value() > _item->Price.Value() * 2)
        return _purchases->BuySeedUpgrade(*_item, plot);
    // The popup receives the income text that the row has already worked out, so a seed row needs
    // a SeedUpgradeIncome component.
    DangerousSeedsPopupMgr::Of(*_game).setItemToBePurchased(_item, Get<SeedUpgradeIncome>()->Income.Value());
}

} // namespace Quorvel::Tillwick
