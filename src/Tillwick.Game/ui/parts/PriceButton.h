#pragma once

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Button.h"
#include "Tillwick.Core/numbers/BigDouble.h"

#include <string>

namespace Quorvel::Tillwick {

// What a button's price is paid with. It gives the button its colour and the price its picture.
enum class Payment { Free, Coins, Seeds, Tokens, Ad, Gems, Money };

class INoAdsEntitlement;

// A button with a price. As long as it isn't ready it is grey, and a tap shakes the price. Who has paid for a
// game without ads sees no television on it.
class PriceButton : public Kiln::Button {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const INoAdsEntitlement* noAds) { _noAds = noAds; }
    static constexpr auto Injection = &PriceButton::Init;
    void OnCreated() override;
    void OnPointerClick(const Kiln::PointerEvent& event) override;
    // Who taps twice asks for an ad once, and spends neither gems nor money.
    Kiln::QuickTaps TakesQuickTaps() const override;

    void SetPayment(Payment payment);
    // Takes the place of the payment's own colour, unless it is empty.
    void SetColour(const std::string& colour);
    void SetPrice(BigDouble price);
    void SetReady(bool ready);
    // For words, and for what the store says.
    void SetText(const std::string& text);
    // What stands there instead of the price and its picture, such as that an ad is still loading; until it
    // is empty again.
    void SetStatus(const std::string& status);

    Kiln::Event<> OnRefused; // tapped while it isn't ready

private:
    void ShowPayment();

    const INoAdsEntitlement* _noAds = nullptr;
    Payment _payment = Payment::Coins;
    std::string _colour; // of the button, in place of the payment's own
    std::string _text;
    std::string _status;
    Kiln::Ref<Kiln::Image> _picture;
    Kiln::Ref<Kiln::Text> _amount;
};

} // namespace Quorvel::Tillwick
