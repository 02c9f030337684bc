/*
 * Fills one package card from the offer that the presenter shows, and passes a tap on to the
 * presenter. The slot, a field set from outside, decides which package the card reads, which state
 * it follows and what it buys.
 */
#include "Tillwick.Game/offers/noads/window/NoAdsCardView.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/offers/noads/window/NoAdsOfferPresenter.h"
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
    // The contents are rendered once, on creation, so the presenter must already have its offer by
    // then. Only the button follows later changes.
    if (const auto& shown = _presenter->Shown().Value()) Render(shown->Of(_slot));
    Add(_presenter->Cards().Subscribe([this](const NoAdsCardStates::States& states) {
        const auto state = states.find(_slot);
        // Only Disabled blocks the button. A pending package stays ready, and so does a slot
        // without a state.
        const bool isReady = state == states.end() || state->second != NoAdsCardState::Disabled;
        _purchase->Get<PriceButton>()->SetReady(isReady);
    }));
}

void NoAdsCardView::Render(const NoAdsSlotOffer& offer) {
    _duration->SetText(_texts->Text(NoAdsSlotKeys::ToTextKey(_slot), {offer.Days}));
    _gems->SetActive(offer.Gems > 0);
    // The amount is set even if it is 0, when the gems are hidden anyway.
    _gemAmount->SetText("+" + std::to_string(offer.Gems));
    _purchase->SetProduct(offer.Sku);
}

void NoAdsCardView::Buy() { _presenter->Buy(_slot); }

} // namespace Quorvel::Tillwick
