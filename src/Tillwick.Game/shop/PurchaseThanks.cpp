/*
 * Thanks for completed purchases of consumables: ThankFor chooses the picture and the sentence,
 * tells of a gem pack's gems in a banner and leaves the opening of the popup to the popup host.
 * Offers call OpenBundleThanksPopupMenu themselves, which puts the bundle popup in place of the
 * ordinary one. There is one Picture property for both, so the last one set counts.
 */
#include "Tillwick.Game/shop/PurchaseThanks.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/shop/page/IAPMenuItem.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/texts/LocalizeKey.h"
#include "Tillwick.Game/texts/LocalizedText.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/hud/Banners.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<PurchaseThanks> listed;

void PurchaseThanks::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<PurchaseThanks>(info)
        .Member("Picture", &PurchaseThanks::Picture)
        .Operation("Close", &PurchaseThanks::Close);
}

void PurchaseThanks::Initialize() {
    _game.Farm->Add(_store.IAPCompleted
                        .Filter([](const auto& purchase) {
                            // NoAds is tested first, so the item of such a purchase is never read
                            // here.
                            return !purchase.NoAds && purchase.Item->IAPType == IAPType::consumable;
                        })
                        .Subscribe([this](const auto& purchase) { ThankFor(purchase); }));
}

void PurchaseThanks::ThankFor(const IAPTransactionState& purchase) {
    const auto& item = *purchase.Item;
    // Picture and sentence are set before the popup is requested, so they are ready whenever the
    // host opens it.
    Picture.Set({PictureOf(item)});
    auto& sentence = *_game.UI->Overlay(ThanksPopup).FindDescendant("sentence")->Get<LocalizedText>();
    if (item.Reward.Type == RewardType::dailyGems)
        sentence.SetText("brusk.iap.early.bundle.descriptionDaily",
                         {_game.settings.GemSubscriptionDailyAmount, item.Reward.IntAmount()});
    else
        sentence.SetText("Thanks.Body");
    if (EligibleGemPacks::IsGemShopPack(item))
        TellOfGems(CouponGrant::MainRewardGems(item, purchase.CouponGrant));
    _thanks = _popups.OpenExpected({.Name = "PurchaseThanks", .Open = [this] { OpenThanksPopupMenu(); }});
}

std::string PurchaseThanks::PictureOf(const IAPItem& item) {
    if (EligibleGemPacks::IsGemShopPack(item)) return IAPMenuItem::PackArtResource(item);
    // A crop reward that names no plot falls back to the gift, as do rewards of other kinds.
    return item.Reward.isCropReward() ? item.Reward.PlotName.value_or("gift") : "gift";
}

void PurchaseThanks::TellOfGems(std::int64_t gems) const {
    _game.UI->Notifications->MakeNotificationBannerObject(_texts.Text(LocalizeKey::gemsBought, {gems}),
                                                          {"gem"});
}

void PurchaseThanks::OpenBundleThanksPopupMenu() {
    // Closes whichever of the two popups is open, the bundle's own included, before that one is
    // opened again with the gift picture.
    Close("BundleThanks");
    Picture.Set({"gift"});
    Open(BundleThanksPopup);
}

void PurchaseThanks::Open(const char* popup) const { _game.UI->Overlay(popup).SetActive(true); }

void PurchaseThanks::Close(const std::string& exitReason) {
    for (const auto* popup : {ThanksPopup, BundleThanksPopup}) {
        auto& object = _game.UI->Overlay(popup);
        // Only a popup that is open is closed, so the exit reason isn't passed on for one that
        // wasn't showing.
        if (object.IsSetActive()) _game.UI->CloseOverlay(object, exitReason);
    }
}

} // namespace Quorvel::Tillwick
