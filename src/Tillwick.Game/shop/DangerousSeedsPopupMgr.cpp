/*
 * Holds back a risky purchase until the player agrees. Both setters fill in the income text and
 * hand Ask a function that makes the purchase. Ask stores it and shows the popup, and confirm runs
 * it and closes the popup with the stored exit reason.
 */
#include "Tillwick.Game/shop/DangerousSeedsPopupMgr.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Purchases.h"
#include "Tillwick.Game/farm/upgrades/BuyableUpgradeItem.h"
#include "Tillwick.Game/shop/gems/GemShopManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <utility>

namespace Quorvel::Tillwick {

static const Kiln::Listed<DangerousSeedsPopupMgr> listed;

void DangerousSeedsPopupMgr::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<DangerousSeedsPopupMgr>(info)
        .Field("WarningText", &DangerousSeedsPopupMgr::_warningText)
        .Field("Income", &DangerousSeedsPopupMgr::_income)
        .Operation("confirm", &DangerousSeedsPopupMgr::confirm)
        .Operation("Close", &DangerousSeedsPopupMgr::Close);
}

DangerousSeedsPopupMgr& DangerousSeedsPopupMgr::Of(const GameService& game) {
    return *game.UI->Overlay("seedPurchaseConfirmation").Get<DangerousSeedsPopupMgr>();
}

void DangerousSeedsPopupMgr::setItemToBePurchased(const std::shared_ptr<BuyableUpgradeItem>& item,
                                                  const std::string& income) {
    // The function below shares ownership of the item, so the item still exists when the player
    // answers.
    _income->SetText(income);
    Ask("brusk.purchaseWarningText01", "DangerousSeedItemPurchased",
        [this, item] { _purchases->BuySeedUpgrade(*item, item->GetPlotManager()); });
}

void DangerousSeedsPopupMgr::setGemItemToBePurchased(const GemItem& item) {
    // Clears the text that an earlier question about an upgrade may have left.
    _income->SetText("");
    // The function keeps its own copy of the item, because the caller's reference may end before
    // the answer.
    Ask("brusk.purchaseWarningText02", "DangerousGemItemPurchased",
        [this, item] { _gemShopManager->BuyGemItem(item, true); });
}

void DangerousSeedsPopupMgr::Ask(const std::string& warningKey, std::string exitReason,
                                 std::function<void()> buy) {
    _warningText->SetText(_texts->Text(warningKey));
    _exitReason = std::move(exitReason);
    _buy = std::move(buy);
    Object().SetActive(true);
}

void DangerousSeedsPopupMgr::confirm() {
    // Empties _buy before the call, so a second tap on confirm can't buy again.
    if (const auto buy = std::exchange(_buy, nullptr)) buy();
    Close(_exitReason);
}

void DangerousSeedsPopupMgr::Close(const std::string& exitReason) {
    _game->UI->CloseOverlay(Object(), exitReason);
}

} // namespace Quorvel::Tillwick
