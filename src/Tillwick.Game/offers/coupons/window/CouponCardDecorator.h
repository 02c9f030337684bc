#pragma once

#include "Kiln/canvas/Text.h"

namespace Quorvel::Tillwick {

class CouponState;
class ILocalizationService;
struct CouponCardModel;
struct IAPItem;

// Shows the number of gems on a pack's card. While a coupon makes the pack bigger, the usual number is struck
// out beside it.
class CouponCardDecorator : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // To be called once: the card follows the player's coupon from then on.
    void Show(const IAPItem& item);
    bool ShowsCoupon() const { return _couponBadge->IsSetActive(); }

private:
    void Apply(const CouponCardModel& model);
    std::string GemAmountText(std::int64_t gems) const;

    Kiln::Need<const CouponState> _coupons{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Ref<Kiln::SceneObject> _couponBadge;
    Kiln::Ref<Kiln::SceneObject> _saleBadge;
    Kiln::Ref<Kiln::Text> _baseAmount; // the usual number, struck out
    Kiln::Ref<Kiln::Text> _amount;
};

} // namespace Quorvel::Tillwick
