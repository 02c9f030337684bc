/*
 * Shows a hint while a coupon is active, until the gem packs have been on screen. Coupon changes,
 * page movement and a short wait for the layout all end in Refresh, which decides from the coupon,
 * _isResolved and _isSeen. OnEnabled resets both flags and subscribes, and OnDisabled clears the
 * subscriptions, so each opening starts afresh.
 */
#include "Tillwick.Game/offers/coupons/window/CouponShopShortcut.h"

#include "Kiln/controls/ScrollView.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/offers/coupons/CouponState.h"
#include "Tillwick.Game/offers/coupons/window/CouponCardDecorator.h"
#include "Tillwick.Game/shop/page/MainShopData.h"
#include "Tillwick.Game/shop/page/MainShopMenuContext.h"
#include "Tillwick.Game/shop/page/MainShopSection.h"
#include "Tillwick.Game/shop/sections/MainShopIAPContent.h"
#include "Tillwick.Game/ui/parts/ScrollListTo.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<CouponShopShortcut> listed;

// Measures the overlap of the object with the page's height. An object 100 high at top -40 in a
// page of 600 shows min(60, 600) - 0 = 60, enough for the limit of 50; at top -60 it shows 40 and
// fails.
static bool IsVisible(const Kiln::SceneObject& object, const Kiln::ScrollView& page) {
    const float top = PlaceInView(page, object);
    const float height = object.transform.Size().y;
    const float visible = std::min(top + height, page.Object().transform.Size().y) - std::max(top, 0.0F);
    return object.IsActive() && visible >= CouponShopShortcut::MinVisibleHeightFraction * height;
}

void CouponShopShortcut::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CouponShopShortcut>(info).Field("VisualObject", &CouponShopShortcut::_visualObject);
}

void CouponShopShortcut::OnEnabled() {
    // Climbs to the menu's context and searches down from there, since the gem section isn't among
    // this object's own parents. Each step is dereferenced, so the menu must contain them all.
    _gems = Object()
                .GetInParents<MainShopMenuContext>()
                ->Object()
                .GetInChildren<MainShopIAPContent>()
                ->Get<MainShopSection>();
    const auto& page = *_gems->Object().GetInParents<Kiln::ScrollView>();
    _isSeen = _shop->ScrollToContent.Value() == &_gems->Data(); // the page is about to scroll there
    // Both flags are set before the subscriptions start, because their handlers read them.
    _isResolved = false;
    _subscriptions.Add(_coupon->Status().Subscribe([this](const auto&) { Refresh(); }));
    _subscriptions.Add(page.OnMoved.Raised().Subscribe([this, &page](auto) { CheckSeen(page); }));
    _subscriptions.Add(Kiln::AfterFrames(LayoutSettleFrames).Subscribe([this, &page](std::int64_t) {
        // Set before CheckSeen, whose Refresh keeps the hint hidden while this is false.
        _isResolved = true;
        CheckSeen(page);
    }));
}

void CouponShopShortcut::CheckSeen(const Kiln::ScrollView& page) {
    // Once true it stays true, so scrolling away again doesn't bring the hint back.
    _isSeen = _isSeen || IsSectionSeen(page);
    Refresh();
}

// Whether the title and at least one of the bigger packs are visible.
bool CouponShopShortcut::IsSectionSeen(const Kiln::ScrollView& page) const {
    const auto packs = _gems->Object().GetAllInChildren<CouponCardDecorator>();
    return IsVisible(*_gems->Object().FindChild("title"), page) &&
           std::ranges::any_of(packs, [&page](const auto* pack) {
               // Packs that the coupon doesn't enlarge don't count as seen.
               return pack->ShowsCoupon() && IsVisible(pack->Object(), page);
           });
}

void CouponShopShortcut::Refresh() const {
    _visualObject->SetActive(_coupon->Status().Value().IsActive() && _isResolved && !_isSeen);
}

} // namespace Quorvel::Tillwick
