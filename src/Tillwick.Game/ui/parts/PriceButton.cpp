/*
 * Draws a button from its payment, an optional colour of its own, a text and a status. ShowPayment
 * works out the background and the picture, so the setters here that change what it reads call it
 * again. The label is set separately: a status covers the text, which is kept and comes back when
 * the status is emptied.
 */
#include "Tillwick.Game/ui/parts/PriceButton.h"

#include "Kiln/motion/Animator.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/ads/INoAdsEntitlement.h"
#include "Tillwick.Game/ui/parts/ConfirmedButton.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<PriceButton> listed;

namespace {

struct Look {
    const char* button;
    const char* picture;
};

Look LookOf(Payment payment) {
    switch (payment) {
    case Payment::Coins:
        return {"buttons/green", "coin"};
    case Payment::Seeds:
        return {"buttons/green", "seeds"};
    case Payment::Tokens:
        return {"buttons/green", "token"};
    case Payment::Ad:
        return {"buttons/green", "television"};
    case Payment::Gems:
        return {"buttons/blue", "gem"};
    case Payment::Money:
        return {"buttons/orange", ""};
    // Free is the one payment without a case of its own.
    default:
        return {"buttons/green", ""};
    }
}

} // namespace

void PriceButton::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<PriceButton>(info)
        .Base<Kiln::Button>()
        .Field("Payment", &PriceButton::_payment)
        .Field("Colour", &PriceButton::_colour)
        .Field("Text", &PriceButton::_text)
        .Field("Picture", &PriceButton::_picture)
        .Field("Amount", &PriceButton::_amount)
        .Field("OnRefused", &PriceButton::OnRefused)
        .Operation("SetPrice", &PriceButton::SetPrice)
        .Operation("SetStatus", &PriceButton::SetStatus)
        .Operation("SetReady", &PriceButton::SetReady);
}

void PriceButton::OnCreated() {
    // An empty text leaves the label as it is.
    if (!_text.empty()) SetText(_text);
    ShowPayment();
    // Skip(1) passes over the first value, since ShowPayment has just read the current one.
    if (_noAds) Add(_noAds->IsActive().Skip(1).Subscribe([this](bool) { ShowPayment(); }));
}

Kiln::QuickTaps PriceButton::TakesQuickTaps() const {
    using Kiln::QuickTaps;
    if (_payment == Payment::Money) return QuickTaps::None;
    const auto* confirmed = Get<ConfirmedButton>();
    // With gems, the tap that only brings up the question may be the first of a quick pair. Once
    // the question is there, the next tap spends, so quick taps are off.
    const bool asksFirst = confirmed && !confirmed->IsAsking();
    if (_payment == Payment::Gems) return asksFirst ? QuickTaps::First : QuickTaps::None;
    // For ads, Each is narrowed to First. Any other setting of the base button stays, so None
    // remains None.
    return _payment == Payment::Ad && Button::QuickTaps == QuickTaps::Each ? QuickTaps::First
                                                                           : Button::QuickTaps;
}

void PriceButton::OnPointerClick(const Kiln::PointerEvent& event) {
    // Only taps on an interactable button reach the base class; the others end here as refusals.
    if (Interactable) return Button::OnPointerClick(event);
    Get<Kiln::Animator>()->Play("Refuse");
    OnRefused.Raise();
}

void PriceButton::SetPayment(Payment payment) {
    _payment = payment;
    ShowPayment();
}

void PriceButton::SetPale(bool isPale) {
    constexpr Kiln::Colour brown{0x5B / 255.0F, 0x31 / 255.0F, 0x18 / 255.0F};
    // An empty colour hands the choice back to the payment.
    _colour = isPale ? "buttons/cream" : "";
    _amount->SetColour(isPale ? brown : Kiln::Colour());
    _amount->SetOutline(isPale ? 0 : 6); // as in Parts/Price
    ShowPayment();
}

void PriceButton::SetPrice(BigDouble price) { SetText(PlayerNumbers::Amount(price)); }

void PriceButton::SetText(const std::string& text) {
    _text = text;
    // While a status is shown the text is only stored. With the status "Loading", SetText("5")
    // shows nothing new until SetStatus("") brings up the 5.
    if (_status.empty()) _amount->SetText(_text);
}

void PriceButton::SetStatus(const std::string& status) {
    _status = status;
    _amount->SetText(_status.empty() ? _text : _status);
    ShowPayment();
}

void PriceButton::SetReady(bool ready) {
    SetInteractable(ready);
    ShowPayment();
}

void PriceButton::ShowPayment() {
    // With No Ads active, an ad button looks like a free one: green and without the television. If
    // no entitlement was injected, it keeps the look of an ad.
    const bool isAdFree = _payment == Payment::Ad && _noAds && _noAds->IsActive().Value();
    const auto look = LookOf(isAdFree ? Payment::Free : _payment);
    const auto colour = _colour.empty() ? look.button : _colour;
    // Grey goes before both colours, so a pale button that isn't ready is grey too.
    Get<Kiln::Image>()->SetPicture({Interactable ? colour : "buttons/grey"});
    _picture->SetPicture({look.picture});
    // Hidden for payments without a picture, such as Money, and while a status takes the place of
    // the price.
    _picture->Object().SetActive(*look.picture != 0 && _status.empty());
}

} // namespace Quorvel::Tillwick
