/*
 * Keeps the gem amounts and badges of a pack's card in step with the player's coupon. Show turns
 * each coupon status into a CouponCardModel, and Apply writes that model to the card.
 */
#include "Tillwick.Game/offers/coupons/window/CouponCardDecorator.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/offers/coupons/CouponState.h"
#include "Tillwick.Game/offers/coupons/window/CouponCardModel.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<CouponCardDecorator> listed;

void CouponCardDecorator::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CouponCardDecorator>(info)
        .Field("CouponBadge", &CouponCardDecorator::_couponBadge)
        .Field("SaleBadge", &CouponCardDecorator::_saleBadge)
        .Field("BaseAmount", &CouponCardDecorator::_baseAmount)
        .Field("Amount", &CouponCardDecorator::_amount);
}

void CouponCardDecorator::Show(const IAPItem& item) {
    // The mapping keeps a reference to the item and uses it at later status changes, so the item
    // must outlive the subscription.
    const auto model =
        _coupons->Status().Map([&item](const auto& status) { return CouponCardModel::From(item, status); });
    // Distinct compares whole models, so a status change that alters nothing on the card doesn't
    // rewrite it.
    Add(model.Distinct().Subscribe([this](const CouponCardModel& now) { Apply(now); }));
}

void CouponCardDecorator::Apply(const CouponCardModel& model) {
    _couponBadge->SetActive(model.ShowsCoupon);
    // The sale badge may be absent from a card, unlike the other parts, which are used unchecked.
    if (_saleBadge) _saleBadge->SetActive(model.ShowsSaleBadge);
    _baseAmount->Object().SetActive(model.ShowsCoupon);
    _baseAmount->SetText(GemAmountText(model.BaseGems));
    _amount->SetText(GemAmountText(model.DisplayedGems()));
}

std::string CouponCardDecorator::GemAmountText(std::int64_t gems) const {
    return _texts->Text("CODE.IapItem.AmountOfGems.Text", {gems});
}

} // namespace Quorvel::Tillwick
