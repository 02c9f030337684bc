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
class IConfigsSettingsManager;
class PopupHost;
class UIState;

// Offers a new coupon in a popup, and then leads the player to the packs that it makes bigger.
class CouponPresenter : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    static constexpr double MinOfferMenuDelaySeconds = 2.5;
    static constexpr double SettleMarginSeconds = 0.5;

    static void Describe(Kiln::ClassInfo& info);
    CouponPresenter(const GameService& game, CouponState& coupon, const CouponWriteGuard& writeGuard,
                    const IConfigsSettingsManager& campaigns, const ICampaignLifecycles& lifecycles,
                    const CouponAnalytics& analytics, GemShopManager& shop, PopupHost& popups,
                    UIState& uiState);
    void Initialize() override;
    void Dispose() override { _subscriptions.End(); }

    // Returns for how many seconds the farm must be quiet before a coupon is offered.
    static double SettleDelay(double offerMenuDelaySeconds);
    // Whether the claimed coupon has ended.
    Kiln::Stream<bool> IsActivatedEnded() const;

    // For the buttons of the two popups.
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
    const IConfigsSettingsManager& _campaigns;
    const ICampaignLifecycles& _lifecycles;
    const CouponAnalytics& _analytics;
    GemShopManager& _shop;
    PopupHost& _popups;
    UIState& _uiState;
    Kiln::Subscription _opening;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
