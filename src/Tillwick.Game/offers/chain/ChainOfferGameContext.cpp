/*
 * Passes what chains ask of the farm, the save and the store on to the services that own these,
 * and keeps no state of its own. Questions about purchases start from a bundle id, which is looked
 * up in the catalog where the store's data is needed.
 */
#include "Tillwick.Game/offers/chain/ChainOfferGameContext.h"

#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/offers/chain/ChainCard.h"
#include "Tillwick.Game/offers/chain/campaigns/ChainOfferIapRows.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/gems/NotEnoughGemsPopup.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

namespace Quorvel::Tillwick {

bool ChainOfferGameContext::WritesSuppressed() const { return _saveLoad.SuppressPlayerWrites(); }

bool ChainOfferGameContext::Save(const std::string& reason, const std::function<void()>& change) {
    return _saveLoad.SaveAsOne(_game.Player, reason, change);
}

// The exact price is enough: with 50 gems a card for 50 can be bought, one for 51 can't.
bool ChainOfferGameContext::HasGems(int price) const { return _game.Funds.SpendableGems() >= price; }

void ChainOfferGameContext::OpenNotEnoughGems(int price) const { NotEnoughGemsPopup::Of(_game).Open(price); }

std::shared_ptr<const IAPItem> ChainOfferGameContext::FindRow(const std::string& bundleId) {
    return IAPManager::Find(bundleId);
}

bool ChainOfferGameContext::ProductDataFetched() const { return _iap.ProductDataFetched().Value(); }

std::string ChainOfferGameContext::GetLocalizedPrice(const std::string& bundleId) const {
    const auto row = FindRow(bundleId);
    // Tests the row before its store product, as either may be absent.
    return row && *row->StoreProduct ? (*row->StoreProduct)->Price : "";
}

void ChainOfferGameContext::StartPurchase(const ChainCard& card) {
    // The card's product must be in the catalog, because the row is dereferenced unchecked.
    // PaidRow combines it with the card's own reward.
    _iap.BuyIAP(ChainOfferIapRows::PaidRow(*FindRow(card.IapBundleId), card.Reward), "chainOffer");
}

bool ChainOfferGameContext::IsPurchaseInFlight(const std::string& bundleId) const {
    // Nothing is active when nobody is paying, so this is tested before the ids are compared.
    const auto& active = _iap.CurrentlyActiveIAP.Value();
    return active && active->BundleId == bundleId;
}

bool ChainOfferGameContext::IsPurchasePending(const std::string& bundleId) const {
    const auto row = FindRow(bundleId);
    // Pending payments are kept by store product id, not bundle id, so the row has to translate. A
    // product without a row counts as not pending.
    return row && _iap.PendingProducts.Contains(row->StoreProductId);
}

bool ChainOfferGameContext::ChainPurchaseInProgress() const {
    // Any chain's product counts here, not just that of one card.
    const auto& active = _iap.CurrentlyActiveIAP.Value();
    return active && ChainOfferIapRows::IsChainRow(active->BundleId);
}

} // namespace Quorvel::Tillwick
