/*
 * Fills and runs the popup that sells this month's new crop. Enabling it builds the content and
 * starts two subscriptions: one rebuilds or closes the popup when the calendar changes, the other
 * closes it when the crop has been paid for. BuyReward hands the store a copy of the offer that
 * carries the crop and the month, and DailyLoginService uses that month when the purchase
 * completes.
 */
#include "Tillwick.Game/progression/calendar/DailyCropBuyMenu.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/scene/SceneBinding.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/crops/PlotData.h"
#include "Tillwick.Game/progression/MasteryCardImageManager.h"
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/shop/store/PurchaseView.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <tuple>

namespace Quorvel::Tillwick {

static const Kiln::Listed<DailyCropBuyMenu> listed;

void DailyCropBuyMenu::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<DailyCropBuyMenu>(info)
        .Field("OfferMainTransform", &DailyCropBuyMenu::_card)
        .Field("CropNameForBuyPopup", &DailyCropBuyMenu::_cropName)
        .Field("DescTextForBuyPopup", &DailyCropBuyMenu::_description)
        .Field("ExtraOffers", &DailyCropBuyMenu::_extraOffers)
        .Field("ExtraOffer", &DailyCropBuyMenu::_extraOffer)
        .Field("OnSaleBadge", &DailyCropBuyMenu::_onSaleBadge)
        .Field("PurchaseView", &DailyCropBuyMenu::_purchaseView)
        .Operation("BuyReward", &DailyCropBuyMenu::BuyReward)
        .Operation("CloseDailyCropBuyMenu", &DailyCropBuyMenu::CloseDailyCropBuyMenu);
}

void DailyCropBuyMenu::OnEnabled() {
    CreateCropBuyPopUp();
    // A new day may bring this crop for free, put it out of reach, or begin a month with another crop or
    // none.
    _day = Kiln::CombineLatest(_calendar->CurrentDateTime, _calendar->ClaimAvailable,
                               [this](Kiln::DateTime date, bool) {
                                   // These three values decide what the popup shows. Distinct
                                   // drops updates that change none of them, and Skip(1) drops the
                                   // first set, since the content was built just above.
                                   return std::tuple(_calendar->CanBuyThisMonthsCrop(),
                                                     DailyLoginService::MonthKey(date), IsTooLate());
                               })
               .Distinct()
               .Skip(1)
               .Subscribe([this](const auto&) {
                   // Checked before rebuilding, so that no content is made for a crop that is no
                   // longer for sale.
                   if (!_calendar->CanBuyThisMonthsCrop()) return CloseDailyCropBuyMenu("monthOver");
                   CreateCropBuyPopUp();
               });
    // The crop is looked up when the payment arrives, so after a change of month it is compared
    // with the new month's crop.
    _purchase = _store->IAPCompleted.Subscribe([this](const IAPTransactionState& purchase) {
        if (CompletesCropOffer(purchase, _calendar->BuyCropName())) CloseDailyCropBuyMenu("dailyCropBought");
    });
}

// Drops both subscriptions, so a disabled popup no longer reacts. OnEnabled makes new ones.
void DailyCropBuyMenu::OnDisabled() {
    _day = {};
    _purchase = {};
}

// Runs again on every relevant change while the popup is open. Without an offer the old content
// stays as it is.
void DailyCropBuyMenu::CreateCropBuyPopUp() {
    const auto offer = DailyLoginService::NewCropOffer();
    if (!offer) return;
    const auto crop = _calendar->BuyCropName();
    const auto cropTitle = _texts->Text(PlotData::NameKey(crop));
    _cropName->SetText(cropTitle);
    _description->SetText((IsTooLate() ? _texts->Text("dailylogin.Offer.TooLate")
                                       : _texts->Text("dailylogin.Offer.BuyNewCropInfoText", {cropTitle})) +
                          _cards->BedLine(crop));
    _onSaleBadge->SetActive(offer->OnSale);
    _purchaseView->SetProduct(offer->StoreProductId);

    // Clears what an earlier run put there, or cards and extra offers would pile up.
    RXExt::DestroyAndNotifyChildren(*_card);
    RXExt::DestroyAndNotifyChildren(*_extraOffers);
    _cards->GetOriginalPlotObjectWithLevelsAdded(crop, offer->Reward.IntAmount(), *_card);
    // Entries of type none are left out. Each item gets its own copy of its reward, so it does not
    // depend on the offer staying alive.
    for (const auto& reward : offer->ExtraRewards)
        if (reward.Type != RewardType::none)
            _instantiator->InstantiateWithObjectContext(_extraOffer, std::make_shared<Reward>(reward),
                                                        _extraOffers.Get());
}

// True when more days are needed than the month has left. If the last day is 8 days away and 7
// days remain, it is too late.
bool DailyCropBuyMenu::IsTooLate() const { return !_calendar->IsWithinReach(DailyRewards::MAX_STEPS); }

void DailyCropBuyMenu::BuyReward() {
    const auto offer = DailyLoginService::NewCropOffer();
    if (!offer) return;
    // Works on a copy because the offer is shared and const. The store's item does not know the
    // month's crop, so its name is filled in here.
    auto ofThisMonth = *offer;
    ofThisMonth.Reward.PlotName = _calendar->BuyCropName();
    _store->BuyIAP(ofThisMonth, "dailyLogin",
                   {.CalendarMonth = DailyLoginService::MonthKey(_calendar->CurrentDateTime.Value())});
}

// Both the bundle and the crop must match, as the same bundle sells a different crop in another
// month. Without an offer the answer is false.
bool DailyCropBuyMenu::CompletesCropOffer(const IAPTransactionState& purchase, const std::string& crop) {
    const auto offer = DailyLoginService::NewCropOffer();
    return offer && purchase.Item->BundleId == offer->BundleId && purchase.Item->Reward.PlotName == crop;
}

void DailyCropBuyMenu::CloseDailyCropBuyMenu(const std::string& exitReason) {
    _game->UI->CloseOverlay(Object(), exitReason);
}

} // namespace Quorvel::Tillwick
