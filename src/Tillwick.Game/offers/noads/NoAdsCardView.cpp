/*
 * Shows one No Ads package on a card and starts its purchase. OnCreated reads the sale for the
 * card's slot once and fills the texts, the gems and the price from it. Buy hands that same sale
 * to the presenter, so the player pays for what the card shows.
 */
#include "Tillwick.Game/offers/noads/NoAdsCardView.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferPresenter.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/shop/store/PurchaseView.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/parts/PriceButton.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<NoAdsCardView> listed;

void NoAdsCardView::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<NoAdsCardView>(info)
        .Field("Slot", &NoAdsCardView::_slot)
        .Field("Duration", &NoAdsCardView::_duration)
        .Field("Gems", &NoAdsCardView::_gems)
        .Field("GemAmount", &NoAdsCardView::_gemAmount)
        .Field("PurchaseView", &NoAdsCardView::_purchase)
        .Operation("Buy", &NoAdsCardView::Buy);
}

void NoAdsCardView::OnCreated() {
    _sale = _offers->SaleOf(_slot);
    const auto& package = _sale.Package;
    _duration->SetText(_texts->Text(NoAdsSlotKeys::ToTextKey(_slot), {package.Days}));
    // With 0 gems the gem part is hidden. With 50 it is shown, and the amount reads "+50".
    _gems->SetActive(package.Gems > 0);
    _gemAmount->SetText("+" + std::to_string(package.Gems));
    _purchase->SetProduct(_sale.Product->StoreProductId);
    // Nobody needs two of them.
    Add(_offers->IsPending().Subscribe(
        [this](bool isPending) { _purchase->Get<PriceButton>()->SetReady(!isPending); }));
}

void NoAdsCardView::Buy() { _presenter->Buy(_sale); }

} // namespace Quorvel::Tillwick
