#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Stream.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class CouponAnalytics;
class CouponState;
class GameService;
class Menu;
class MainShopData;
class PopupHost;
class UIState;

// Brings a new coupon to the player, and from there to the packs for which it counts.
class CouponPresenter : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    static void Describe(Kiln::ClassInfo& info);
    CouponPresenter(const GameService& game, CouponState& coupon, const CouponAnalytics& analytics,
                    const MainShopData& shop, PopupHost& popups, UIState& uiState);
    void Initialize() override;
    void Dispose() override { _subscriptions.End(); }

    // What the two popups do.
    void ClaimFromDiscovery();
    void LeaveActivatedToGemStore();

private:
    void Announce();

    const GameService& _game;
    CouponState& _coupon;
    const CouponAnalytics& _analytics;
    const MainShopData& _shop;
    PopupHost& _popups;
    UIState& _uiState;
    Kiln::Subscription _opening;
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
