/*
 * Leads the player from the offer of a coupon, through claiming it, to the gem packs. Status
 * changes renew or drop a request to PopupHost, which opens the first popup when it is due. The
 * buttons then move UIState.MenuOpen on to the second popup and the shop. Both button handlers
 * first check that their own popup is still the open menu, so a late press does nothing.
 */
#include "Tillwick.Game/offers/coupons/window/CouponPresenter.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"
#include "Tillwick.Game/cloud/config/IConfigsSettingsManager.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/offers/coupons/CouponAnalytics.h"
#include "Tillwick.Game/offers/coupons/CouponState.h"
#include "Tillwick.Game/offers/coupons/CouponWriteGuard.h"
#include "Tillwick.Game/offers/coupons/campaigns/CouponGates.h"
#include "Tillwick.Game/shop/gems/GemShopManager.h"
#include "Tillwick.Game/ui/UIState.h"
#include "Tillwick.Game/ui/menus/PopupHost.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<CouponPresenter> listed;

void CouponPresenter::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<CouponPresenter>(info)
        .Member("IsActivatedEnded", &CouponPresenter::IsActivatedEnded)
        .Operation("ClaimFromDiscovery", &CouponPresenter::ClaimFromDiscovery)
        .Operation("LeaveActivatedToGemStore", &CouponPresenter::LeaveActivatedToGemStore);
}

CouponPresenter::CouponPresenter(const GameService& game, CouponState& coupon,
                                 const CouponWriteGuard& writeGuard, const IConfigsSettingsManager& campaigns,
                                 const ICampaignLifecycles& lifecycles, const CouponAnalytics& analytics,
                                 GemShopManager& shop, PopupHost& popups, UIState& uiState)
    : _game(game), _coupon(coupon), _writeGuard(writeGuard), _campaigns(campaigns), _lifecycles(lifecycles),
      _analytics(analytics), _shop(shop), _popups(popups), _uiState(uiState) {}

// The margin is added after the minimum is applied: a setting of 1 gives 2.5 + 0.5 = 3 seconds,
// and a setting of 4 gives 4.5.
double CouponPresenter::SettleDelay(double offerMenuDelaySeconds) {
    return std::max(offerMenuDelaySeconds, MinOfferMenuDelaySeconds) + SettleMarginSeconds;
}

// True for every kind other than Claimed, so also for a coupon that is still waiting to be
// claimed.
Kiln::Stream<bool> CouponPresenter::IsActivatedEnded() const {
    return _coupon.Status().Map([](const auto& status) { return status.Kind != CouponStatusKind::Claimed; });
}

void CouponPresenter::Initialize() {
    if (!_game.IsMainLocation()) return;
    _subscriptions.Add(_coupon.Status().Subscribe([this](const CouponStatus& status) {
        Announce();
        const bool isOver = status.Kind == CouponStatusKind::None;
        // Closes only the discovery popup when the coupon is gone; another open menu stays as it
        // is.
        if (isOver && _uiState.MenuOpen.Value() == Menu::CouponDiscovery) _uiState.MenuOpen.Set(Menu::None);
    }));
}

// A coupon is a present and has no icon, so its popup comes back until it is claimed.
void CouponPresenter::Announce() {
    // Reset before the check, so that no request is kept once the coupon has left the Created
    // state.
    _opening = {};
    if (_coupon.Status().Value().Kind != CouponStatusKind::Created) return;
    // IsDue is worked out again at each timer tick, because the time and the readiness of the
    // content can change without a new coupon status.
    _opening =
        _popups.Ask({.Name = "Coupon",
                     .QuietSeconds = SettleDelay(_game.settings.ForceOpenOfferMenuDelaySeconds),
                     .IsDue = Kiln::Timer(0, 1).Map([this](std::int64_t) { return CanShowDiscovery(); }),
                     .Open = [this] {
                         // The next request follows even if TryShowDiscovery showed nothing, so a
                         // failed attempt doesn't end the offer.
                         TryShowDiscovery();
                         Announce();
                     }});
}

bool CouponPresenter::CanShowDiscovery() const {
    const auto coupon = _coupon.Current();
    // The order matters: the gate receives a null pointer when there is no coupon, and *coupon at
    // the end relies on the gate having refused that.
    return _coupon.Status().Value().IsAvailable && !_writeGuard.AreWritesBlocked() &&
           CouponGates::AllowsDiscoveryShow(coupon.get(), _game.timeService.NowUTC(),
                                            coupon && _lifecycles.IsContentReady(coupon->CampaignId)) &&
           _campaigns.WillStay(*coupon).Value();
}

void CouponPresenter::TryShowDiscovery() {
    // Checks the conditions again at the moment of opening. CanShowDiscovery must come first,
    // since the second test dereferences the current coupon.
    if (!CanShowDiscovery() ||
        !_lifecycles.CanBuildPopup(_coupon.Current()->CampaignId, MenuId::CouponDiscovery))
        return;
    _uiState.MenuOpen.Set(Menu::CouponDiscovery);
    _analytics.TrackShown();
}

void CouponPresenter::ClaimFromDiscovery() {
    if (_uiState.MenuOpen.Value() != Menu::CouponDiscovery) return;
    if (!_coupon.Claim()) {
        Debug::LogWarning("[Coupon] Claim rejected; closing Discovery");
        return _uiState.MenuOpen.Set(Menu::None);
    }
    // The coupon is claimed by now, so the activation is tracked even if the second popup can't be
    // built.
    ShowActivatedOrCloseDiscovery(_coupon.Current()->CampaignId);
    _analytics.TrackActivated();
}

void CouponPresenter::ShowActivatedOrCloseDiscovery(const std::string& campaignId) {
    const bool canShow = _lifecycles.CanBuildPopup(campaignId, MenuId::CouponActivated);
    _uiState.MenuOpen.Set(canShow ? Menu::CouponActivated : Menu::None);
}

void CouponPresenter::LeaveActivatedToGemStore() {
    if (_uiState.MenuOpen.Value() != Menu::CouponActivated) return;
    const auto coupon = _coupon.Current();
    // The end time itself counts as over. The popup may have stayed open past it, and then it just
    // closes without leading to the shop.
    if (!coupon || !coupon->IsClaimed() || _game.timeService.NowUTC() >= coupon->EndUtc)
        return _uiState.MenuOpen.Set(Menu::None);
    OpenGemStore();
    _analytics.TrackStoreOpened();
}

void CouponPresenter::OpenGemStore() {
    // The target is set before the menu opens, so that it is in place when the page appears.
    _shop.SetScrollTargetToGems();
    _uiState.MenuOpen.Set(Menu::FarmImprovementsFullscreen);
}

} // namespace Quorvel::Tillwick
