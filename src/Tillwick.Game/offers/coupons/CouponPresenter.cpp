/*
 * Leads the player from an unclaimed coupon to the gem packs. When the coupon or the session
 * changes, Announce asks the popup host to bring the discovery menu; a successful claim there
 * leads to the activated menu, and that one to the shop. CouponState decides whether a claim
 * succeeds, and the steps that the player reaches are reported to the analytics.
 */
#include "Tillwick.Game/offers/coupons/CouponPresenter.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/coupons/CouponAnalytics.h"
#include "Tillwick.Game/offers/coupons/CouponProgress.h"
#include "Tillwick.Game/offers/coupons/CouponState.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/page/MainShopData.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<CouponPresenter> listed;

// The operation names are separate strings: renaming a method doesn't rename its operation.
void CouponPresenter::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CouponPresenter>(info)
        .Operation("ClaimFromDiscovery", &CouponPresenter::ClaimFromDiscovery)
        .Operation("LeaveActivatedToGemStore", &CouponPresenter::LeaveActivatedToGemStore);
}

CouponPresenter::CouponPresenter(const GameService& game, CouponState& coupon,
                                 const CouponAnalytics& analytics, const MainShopData& shop,
                                 PopupHost& popups, UIState& uiState)
    : _game(game), _coupon(coupon), _analytics(analytics), _shop(shop), _popups(popups), _uiState(uiState) {}

void CouponPresenter::Initialize() {
    // Just the fact of a change counts, and Announce reads the coupon itself. As the value is true
    // each time, filtering out repeats here would swallow later changes.
    const auto changes = Kiln::CombineLatest(_coupon.ActiveInstance(), _game.Player.SessionNumber,
                                             [](const auto&, std::int32_t) { return true; });
    _subscriptions.Add(changes.Subscribe([this](bool) { Announce(); }));
    _subscriptions.Add(_uiState.MenuIdOpen.Subscribe([this](MenuId menu) {
        // Counted when the menu really opens, because Announce merely asks for it.
        if (menu == MenuId::CouponDiscovery) _analytics.TrackShown();
    }));
}

// A coupon that is there but not taken yet is brought again in the next session. One that has ended takes its
// popups with it.
void CouponPresenter::Announce() {
    // Drops the earlier request before any return below, so that a coupon that is gone or claimed
    // leaves none behind.
    _opening = {};
    const auto coupon = _coupon.Current();
    const auto open = _uiState.MenuOpen.Value()->MenuId;
    // Closes just the coupon's own popups; another open menu isn't disturbed.
    if (!coupon && (open == MenuId::CouponDiscovery || open == MenuId::CouponActivated))
        _uiState.MenuOpen.Set(Menu::None);
    if (!coupon || coupon->IsClaimed() || !_game.IsMainLocation()) return;
    // The limit is copied into the function, which outlives this call. With a limit of 300, 300
    // seconds are enough and 299 aren't. With a limit of 0, the first condition still rules out a
    // coupon that has run out.
    const auto isWorthIt =
        _coupon.SecondsLeft().Map([least = coupon->MinRemainingSeconds](std::int64_t seconds) {
            return seconds > 0 && seconds >= least;
        });
    _opening = _popups.AskForOffer({.Name = "Coupon",
                                    .QuietSeconds = _game.settings.ForceOpenOfferMenuDelaySeconds,
                                    .IsDue = RXExt::And(isWorthIt, _coupon.IsShowable()),
                                    .Menu = Menu::CouponDiscovery},
                                   PopupHost::HasNoIcon);
}

void CouponPresenter::ClaimFromDiscovery() {
    // Can fail although the popup is open, for instance if the coupon ended meanwhile. The popup
    // then just closes, and no activation is tracked.
    const bool isClaimed = _coupon.Claim();
    _uiState.MenuOpen.Set(isClaimed ? Menu::CouponActivated : Menu::None);
    if (isClaimed) _analytics.TrackActivated();
}

void CouponPresenter::LeaveActivatedToGemStore() {
    // The bonus may have gone while the popup was open. Then the shop isn't opened and no visit is
    // reported.
    if (_coupon.Bonus().Value() == 0) return _uiState.MenuOpen.Set(Menu::None);
    _shop.ScrollToType("IAPUpgrades");
    _uiState.MenuOpen.Set(Menu::FarmImprovementsFullscreen);
    _analytics.TrackStoreOpened();
}

} // namespace Quorvel::Tillwick
