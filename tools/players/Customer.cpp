#include "Customer.h"

#include "AdFan.h"
#include "Farm.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

namespace Quorvel::Tillwick {

namespace {

// Buys something: confirms a price in gems with a second tap, and pays a price in money.
void Buy(Farm& farm, const std::string& button) {
    farm.Tap(button);
    if (farm.Sees(button + "/question/label")) farm.Tap(button);
    if (farm.TapIfSeen("TestPurchase/panel/pay")) farm.TapIfSeen("gemPurchaseThankYou/panel/accept");
    WatchAd(farm);
}

void BuyBundle(Farm& farm) { Buy(farm, "panel/buy"); }

void BuyNoAdsPackage(Farm& farm) { Buy(farm, "package1/buy"); }

// Each card unlocks the next one.
void TakeChain(Farm& farm) {
    for (int card = 1; farm.Popup() == "ChainOfferPopup"; ++card) {
        const auto button = "cards/" + std::to_string(card) + "/card/buy";
        if (!farm.Sees(button)) return;
        Buy(farm, button);
        farm.Play(2);
    }
}

void UseCoupon(Farm& farm) {
    farm.PressBack(); // claims the coupon
    farm.Get<IAPManager>().BuyIAP(*IAPManager::GemPack(1), "coupon");
    farm.Play(1);
    farm.Tap("TestPurchase/panel/pay");
}

} // namespace

Answers CustomerAnswers() {
    return {{"BundleOfferPopup", BuyBundle}, {"Plot5OfferPopup", BuyBundle},
            {"EarlyOfferPopup", BuyBundle},  {"GemOfferPopup", BuyBundle},
            {"ChainOfferPopup", TakeChain},  {"NoAdsOfferPopup", BuyNoAdsPackage},
            {"CouponDiscovery", UseCoupon}};
}

} // namespace Quorvel::Tillwick
