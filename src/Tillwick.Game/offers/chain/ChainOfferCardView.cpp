/*
 * Runs the button of one card in a chain. OnCreated sets what stays the same for the card, and
 * Refresh works out the rest from the model, once at the start, on each change of the model and on
 * Unlock. A tap leads to Claim, for gems by way of the confirming button. The view keeps no claim
 * state of its own, only whether it has been unlocked.
 */
#include "Tillwick.Game/offers/chain/ChainOfferCardView.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/chain/ChainClaim.h"
#include "Tillwick.Game/offers/chain/ChainOfferProgress.h"
#include "Tillwick.Game/shop/gems/NotEnoughGemsPopup.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<ChainOfferCardView> listed;

static Payment PaymentOf(ChainAcquisition acquisition) {
    switch (acquisition) {
    case ChainAcquisition::Ad:
        return Payment::Ad;
    case ChainAcquisition::Gems:
        return Payment::Gems;
    case ChainAcquisition::Iap:
        return Payment::Money;
    default:
        return Payment::Free;
    }
}

// Step counts from 0 and isn't checked here, so it must be below the number of cards. The
// reference points into the chain that this place shares, and is good only as long as that chain
// lives.
const ChainCard& ChainCardPlace::Card() const { return Chain->Cards[static_cast<std::size_t>(Step)]; }

void ChainOfferCardView::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ChainOfferCardView>(info)
        .Field("Price", &ChainOfferCardView::_price)
        .Field("Product", &ChainOfferCardView::_product)
        .Field("Confirmed", &ChainOfferCardView::_confirmed)
        .Field("Odds", &ChainOfferCardView::_odds)
        .Operation("Unlock", &ChainOfferCardView::Unlock)
        .Operation("Tap", &ChainOfferCardView::Tap)
        .Operation("Claim", &ChainOfferCardView::Claim)
        .Operation("Explain", &ChainOfferCardView::Explain);
}

void ChainOfferCardView::OnCreated() {
    _price->SetPayment(PaymentOf(_place.Card().Acquisition));
    _odds->SetActive(_place.Card().Reward.Type == RewardType::addToShoeboxes);
    if (_place.Card().Acquisition == ChainAcquisition::Gems) _price->SetPrice(_place.Card().GemPrice);
    // Find returns a pointer to the catalog's own pointer, hence the two dereferences. Without a
    // catalog row no product is set.
    if (const auto* product = IAPManager::Items.Find(_place.Card().IapBundleId))
        _product->SetProduct((*product)->StoreProductId);
    Refresh();
    // The value that comes with the change is ignored, since Refresh asks the model for everything
    // again.
    Add(_model->Changed().Subscribe([this](bool) { Refresh(); }));
}

void ChainOfferCardView::Refresh() {
    const auto state = _model->GetCardState(*_place.Chain, _place.Step);
    const auto blocker = _model->GetCardBlocker(*_place.Chain, _place.Step);
    const bool isNext = state == ChainCardState::Available || state == ChainCardState::Pending;
    // All three must hold. An unlocked ad card that is Available but blocked by AdLoading, for
    // example, isn't ready, though it shows the loading status below.
    _price->SetReady(_isUnlocked && isNext && blocker == ChainCardBlocker::None);
    const auto acquisition = _place.Card().Acquisition;
    // Gems and money cards stop here, which leaves the price set in OnCreated untouched.
    if (acquisition != ChainAcquisition::Free && acquisition != ChainAcquisition::Ad) return;
    const bool isComing = state == ChainCardState::Claiming || blocker == ChainCardBlocker::AdLoading;
    _price->SetText(_texts->Text("Plot.Free"));
    _price->SetStatus(isComing ? _texts->Text("BirdAd.adLoading") : "");
}

void ChainOfferCardView::Unlock() {
    _isUnlocked = true;
    Refresh();
}

void ChainOfferCardView::Tap() {
    _place.Card().Acquisition == ChainAcquisition::Gems ? _confirmed->Tap() : Claim();
}

void ChainOfferCardView::Claim() {
    // Other results need nothing from the view. The popup gets the card's full price, not the
    // number of gems that are lacking.
    if (_claim->Claim(_place.Step) == ChainClaimResult::NotEnoughGems)
        NotEnoughGemsPopup::Of(*_game).Open(_place.Card().GemPrice);
}

void ChainOfferCardView::Explain() {
    // The blocker is asked for again, as it may have changed since the last refresh. Blockers
    // other than these two show nothing.
    const auto blocker = _model->GetCardBlocker(*_place.Chain, _place.Step);
    if (blocker == ChainCardBlocker::AdLoading) _game->UI->ShowAdNotAvailable();
    if (blocker == ChainCardBlocker::Offline) _game->UI->ShowAdNoInternetPopUp();
}

} // namespace Quorvel::Tillwick
