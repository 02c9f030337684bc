#pragma once

#include "Kiln/canvas/Image.h"
#include "Kiln/canvas/Text.h"
#include "Kiln/controls/Button.h"
#include "Tillwick.Core/numbers/BigDouble.h"

#include <string>

namespace Quorvel::Tillwick {

// How a button's price is paid. This decides the button's colour and the picture beside the price.
enum class Payment { Free, Coins, Seeds, Tokens, Ad, Gems, Money };

class INoAdsEntitlement;

// A button with a price. While it isn't ready it is grey, and a tap shakes the price. Ads are marked by a
// television, except for players with No Ads.
class PriceButton : public Kiln::Button {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const INoAdsEntitlement* noAds) { _noAds = noAds; }
    static constexpr auto Injection = &PriceButton::Init;
    void OnCreated() override;
    void OnPointerClick(const Kiln::PointerEvent& event) override;
    // The second tap of a double tap asks for no ad, and spends neither gems nor money.
    Kiln::QuickTaps TakesQuickTaps() const override;

    void SetPayment(Payment payment);
    // Makes the button pale, for purchases that do more harm than good.
    void SetPale(bool isPale);
    void SetPrice(BigDouble price);
    void SetReady(bool ready);
    // For words, and for prices from the store.
    void SetText(const std::string& text);
    // Shows this instead of the price and its picture, for example that an ad is still loading. An empty
    // status shows the price again.
    void SetStatus(const std::string& status);

    Kiln::Event<> OnRefused; // tapped while it isn't ready

private:
    void ShowPayment();

    const INoAdsEntitlement* _noAds = nullptr;
    Payment _payment = Payment::Coins;
    std::string _colour; // replaces the payment's own colour
    std::string _text;
    std::string _status;
    Kiln::Ref<Kiln::Image> _picture;
    Kiln::Ref<Kiln::Text> _amount;
};

} // namespace Quorvel::Tillwick
