/*
 * Fills and switches the buttons of an offer: a status for ads, and a price with a confirmation
 * for gems. SetConfirming shows or hides that confirmation, and OnConfirmHidden brings the state
 * back in line when something else hides it. ResetConfirmationOnScrollAndEnable publishes resets
 * after the list has moved, was enabled or has had no reset for a while.
 */
#include "Tillwick.Game/offers/OfferButtons.h"

#include "Kiln/controls/ScrollView.h"
#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<FreeOfferButton> listedFree;
static const Kiln::Listed<AdOfferButton> listedAd;
static const Kiln::Listed<IapOfferButton> listedIap;
static const Kiln::Listed<GemsOfferButton> listedGems;
static const Kiln::Listed<ResetConfirmationOnScrollAndEnable> listedReset;

void BaseOfferButton::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<BaseOfferButton>(info).Field("Button", &BaseOfferButton::_button);
}

void AdOfferButton::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<AdOfferButton>(info)
        .Base<BaseOfferButton>()
        .Field("VideoIcon", &AdOfferButton::_videoIcon)
        .Field("StatusText", &AdOfferButton::_statusText);
}

void AdOfferButton::SetStatus(const std::string& status) {
    _statusText->SetText(status);
    // Exactly one of the two is set active: the icon if the status is empty, else the text.
    _statusText->Object().SetActive(!status.empty());
    _videoIcon->SetActive(status.empty());
}

void IapOfferButton::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<IapOfferButton>(info).Base<BaseOfferButton>().Field("PriceText", &IapOfferButton::_priceText);
}

void GemsOfferButton::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<GemsOfferButton>(info)
        .Base<BaseOfferButton>()
        .Field("ConfirmButton", &GemsOfferButton::_confirmButton)
        .Field("Confirm", &GemsOfferButton::_confirm)
        .Field("Price", &GemsOfferButton::_price)
        .Field("ConfirmPrice", &GemsOfferButton::_confirmPrice);
}

void GemsOfferButton::SetInput(bool enabled) {
    BaseOfferButton::SetInput(enabled);
    _confirmButton->SetEnabled(enabled);
}

void GemsOfferButton::SetPrice(const std::string& price) {
    _price->SetText(price);
    _confirmPrice->SetText(price);
}

void GemsOfferButton::SetConfirming(bool confirming) {
    // Set before SetActive, so that when the confirmation is hidden from here, OnConfirmHidden
    // finds _confirming false and doesn't take it for an outside change.
    _confirming = confirming;
    // Subscribes on first use, and keeps that subscription for later confirmations.
    if (confirming && _confirmHidden.Ended())
        _confirmHidden = _confirm->WhenDisabled().Subscribe([this](bool) { OnConfirmHidden(); });
    _confirm->SetActive(confirming);
}

// Somebody else has hidden it, and not only the whole card.
void GemsOfferButton::OnConfirmHidden() {
    // If only the card around it was disabled, the confirmation itself is still set active, and
    // the state stays.
    if (!_confirming || _confirm->IsSetActive()) return;
    _confirming = false;
    if (_resetHelper) _resetHelper->ConfirmationResets.Publish(true);
}

void ResetConfirmationOnScrollAndEnable::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ResetConfirmationOnScrollAndEnable>(info).Field(
        "IdleResetDelay", &ResetConfirmationOnScrollAndEnable::_idleResetDelay);
}

void ResetConfirmationOnScrollAndEnable::OnCreated() {
    const auto reset = [resets = _resets](bool) { resets.Publish(true); };
    const auto isMoved = Get<Kiln::ScrollView>()->OnMoved.Raised().Map([](Kiln::Vector2) { return true; });
    // Waits a frame, so that the reset doesn't run in the midst of the scrolling or enabling.
    Add(Kiln::Merge(isMoved, Object().WhenEnabled()).DelayFrames(1).Subscribe(reset));
    // Debounce waits until no reset has come for the whole delay: with a delay of 5, resets at 0
    // and 3 lead to another at 8.
    Add(_resets.Debounce(_idleResetDelay).Subscribe(reset));
}

} // namespace Quorvel::Tillwick
