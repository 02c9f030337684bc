/*
 * Waits for completed purchases and reacts to durable products that are in the offer table. It
 * asks PopupHost to open the thanks popup and, on the main farm, also shows a banner with the
 * multiplier now in force.
 */
#include "Tillwick.Game/offers/bundles/BundleThanks.h"

#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardView.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/offers/bundles/OfferManager.h"
#include "Tillwick.Game/shop/PurchaseThanks.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/hud/Banners.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

BundleThanks::BundleThanks(const GameService& game, const IAPManager& store, const OfferManager& offers,
                           const Weather& weather, PurchaseThanks& thanks, PopupHost& popups,
                           const ILocalizationService& texts)
    : _game(game), _store(store), _offers(offers), _weather(weather), _thanks(thanks), _popups(popups),
      _texts(texts) {}

void BundleThanks::Initialize() {
    _game.Farm->Add(
        _store.IAPCompleted.Subscribe([this](const auto& purchase) { ThankFor(*purchase.Item); }));
}

void BundleThanks::ThankFor(const IAPItem& item) {
    const auto* offer = _offers.Items.Find(item.BundleId);
    // The purchase stream also carries products that were never bundles on offer, and these have
    // no thank-you text to show.
    if (!offer || item.IAPType != IAPType::durable) return;
    _opening = _popups.OpenExpected(
        {.Name = "BundleThanks", .Open = [this] { _thanks.OpenBundleThanksPopupMenu(); }});
    if (!_game.IsMainLocation()) return; // sun and rain don't change on an event's farm
    // Rewards other than multiplyCloud use the sun's factor. The value is read when the purchase
    // completes and is put into the bundle's own text, so a factor of 3 appears there as the
    // formatted amount.
    const auto& factor = item.Reward.Type == RewardType::multiplyCloud
                             ? _weather.CurrentRainCropMultiplierWhenRaining
                             : _weather.CurrentSunProfitMultiplierWhenSunny;
    _game.UI->Notifications->MakeNotificationBannerObject(
        _texts.Text((*offer)->LocThankYou, {PlayerNumbers::Amount(factor.Value())}),
        {RewardView::PictureOf(item.Reward)});
}

} // namespace Quorvel::Tillwick
