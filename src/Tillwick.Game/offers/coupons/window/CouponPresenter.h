#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Stream.h"

#include <string>

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class CouponAnalytics;
class CouponState;
class CouponWriteGuard;
class GameService;
class GemShopManager;
class ICampaignLifecycles;
class PopupHost;
class UIState;

// Brings a new coupon to the player, and from there to the packs for which it counts.
class CouponPresenter : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    static constexpr double MinOfferMenuDelaySeconds = 2.5;
    static constexpr double SettleMarginSeconds = 0.5;

    static void Describe(Kiln::ClassInfo& info);
    CouponPresenter(const GameService& game, CouponState& coupon, const CouponWriteGuard& writeGuard,
                    const ICampaignLifecycles& lifecycles, const CouponAnalytics& analytics,
                    const GemShopManager& shop, PopupHost& popups, const UIState& uiState);
    void Initialize() override;
    void Dispose() override { _subscriptions.End(); }

    // How long the farm must have been quiet before a coupon comes.
    static double SettleDelay(double offerMenuDelaySeconds);
    // Whether the coupon that the player has taken doesn't count any more.
    Kiln::Stream<bool> IsActivatedEnded() const;

    // What the two popups do.
    void ClaimFromDiscovery();
    void LeaveActivatedToGemStore();

private:
    void Announce();
    bool CanShowDiscovery() const;
    void TryShowDiscovery();
    void ShowActivatedOrCloseDiscovery(const std::string& campaignId);
    void OpenGemStore();

    const GameService& _game;
    CouponState& _coupon;
    const CouponWriteGuard& _writeGuard;
    const ICampaignLifecycles& _lifecycles;
    const CouponAnalytics& _analytics;
    const GemShopManager& _shop;
    PopupHost& _popups;
    const UIState& _uiState;
    Kiln::Subscription _opening;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
