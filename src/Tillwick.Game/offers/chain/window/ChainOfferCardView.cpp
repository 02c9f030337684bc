/*
 * Shows one card of the chain and passes its taps to the window model. Bind stores the view model
 * and refreshes the button from it, and PlayUnlock binds the same card again with the button
 * enabled. A tap leads to OnActionTapped, for gem cards through a confirmation, and the model gets
 * just the step. The model decides what the tap does.
 */
#include "Tillwick.Game/offers/chain/window/ChainOfferCardView.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/offers/chain/window/ChainRewardVisualTable.h"
#include "Tillwick.Game/offers/chain/window/IChainWindowModel.h"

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

void ChainOfferCardView::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ChainOfferCardView>(info)
        .Field("RewardIcon", &ChainOfferCardView::_rewardIcon)
        .Field("Shadow", &ChainOfferCardView::_shadow)
        .Field("Button", &ChainOfferCardView::_button)
        .Field("Confirmed", &ChainOfferCardView::_confirmed)
        .Field("ShoeboxInfo", &ChainOfferCardView::_shoeboxInfo)
        .Operation("PlayUnlock", &ChainOfferCardView::PlayUnlock)
        .Operation("Tap", &ChainOfferCardView::Tap)
        .Operation("OnActionTapped", &ChainOfferCardView::OnActionTapped)
        .Operation("Explain", &ChainOfferCardView::Explain);
}

void ChainOfferCardView::SetReward(const ChainRewardVisual& visual) {
    // An entry without an icon keeps the picture that is there, but its scale, offset and shadow
    // still apply.
    if (!visual.Icon.name.empty()) _rewardIcon->SetPicture(visual.Icon);
    auto& icon = _rewardIcon->Object().transform;
    icon.SetLocalScale({visual.Scale, visual.Scale, 1});
    icon.SetAnchoredPosition(icon.Anchors().position + visual.Offset);
    _shadow->transform.SetSizeDelta(visual.ShadowSize);
    _shadow->transform.SetAnchoredPosition(visual.ShadowOffset);
}

void ChainOfferCardView::Bind(const ChainCardViewModel& card) {
    _card = card;
    _button->SetPayment(PaymentOf(card.Card.Acquisition));
    _button->SetText(card.PriceText);
    _button->SetStatus(card.StatusText);
    // Both conditions must hold: a card that is ready but not yet unlocked keeps a disabled
    // button.
    _button->SetReady(_isUnlocked && card.IsReady());
    _shoeboxInfo->Object().SetActive(card.ShowsShoeboxInfo());
    _shoeboxInfo->SetInteractable(!card.IsUnderWay());
}

void ChainOfferCardView::PlayUnlock() {
    // Set before Bind, which reads it. Nothing here resets it, so later calls of Bind keep the
    // card unlocked.
    _isUnlocked = true;
    Bind(_card);
}

void ChainOfferCardView::Tap() {
    // Gems would be spent at once without the detour through the confirmation.
    _card.Card.Acquisition == ChainAcquisition::Gems ? _confirmed->Tap() : OnActionTapped();
}

void ChainOfferCardView::OnActionTapped() { _model->OnCardTapped(_card.Step); }

void ChainOfferCardView::Explain() {
    using enum ChainCardBlocker;
    // A blocked card isn't ready, so its button can't explain why. The tap is sent on all the
    // same, because the presenter checks for these two blockers before it claims and shows the
    // matching message.
    if (_isUnlocked && (_card.Blocker == Offline || _card.Blocker == AdLoading)) OnActionTapped();
}

} // namespace Quorvel::Tillwick
