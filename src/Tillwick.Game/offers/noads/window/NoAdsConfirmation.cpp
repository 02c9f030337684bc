/*
 * Shows a thanks popup, and usually a banner, once a No Ads purchase has gone through. Completed
 * purchases are filtered, held back until no full-screen ad is running, and then handed to
 * Confirm.
 */
#include "Tillwick.Game/offers/noads/window/NoAdsConfirmation.h"

#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/shop/PurchaseThanks.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/texts/LocalizeKey.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/hud/Banners.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

// Waits until no ad is on the screen: one may have begun before the payment went through.
void NoAdsConfirmation::Initialize() {
    // Purchases without a No Ads package are left out, and so are those that ShouldTrackSale
    // rejects.
    const auto sales = _store.IAPCompleted.Filter(
        [](const auto& purchase) { return purchase.NoAds && IAPManager::ShouldTrackSale(purchase); });
    // The farm holds this subscription, so it isn't kept in a member here.
    _game.Farm->Add(
        sales
            .FlatMap([this](const IAPTransactionState& sale) {
                // First ends the wait at the first false, so later ads can't confirm the same sale
                // again. The package is copied because the sale is only a reference, which may be
                // gone by the time the ad ends.
                return _ads.FullScreenAdInFlight().First(RXExt::IsFalse).Map([package = *sale.NoAds](bool) {
                    return package;
                });
            })
            .Subscribe([this](const NoAdsPackage& package) { Confirm(package); }));
}

void NoAdsConfirmation::Confirm(const NoAdsPackage& package) {
    _opening = _popups.OpenExpected({.Name = "NoAdsThanks", .Open = [this] {
                                         _thanks.OpenBundleThanksPopupMenu();
                                         _thanks.Picture.Set({"no-ads"});
                                     }});
    // The lifetime package has 0 days and needs its own test. A timed package with 0 days gets the
    // popup but no banner, which would have no duration to tell.
    if (package.Days > 0 || package.Slot == NoAdsSlot::Lifetime) ShowBanner(package);
}

void NoAdsConfirmation::ShowBanner(const NoAdsPackage& package) const {
    const auto duration = _texts.Text(NoAdsSlotKeys::ToTextKey(package.Slot), {package.Days});
    // The gems are named only if there are some: 30 days with 500 gems use NoAdsBannerGems, and 30
    // days alone use NoAdsBanner.
    _game.UI->Notifications->MakeNotificationBannerObject(
        package.Gems > 0 ? _texts.Text(LocalizeKey::NoAdsBannerGems, {duration, package.Gems})
                         : _texts.Text(LocalizeKey::NoAdsBanner, {duration}),
        {"no-ads"});
}

} // namespace Quorvel::Tillwick
