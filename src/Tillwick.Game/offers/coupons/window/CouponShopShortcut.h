#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Subscription.h"

namespace Kiln {
class ScrollView;
}

namespace Quorvel::Tillwick {

class CouponState;
class MainShopData;
class MainShopSection;

// Shows on the tab of the shop's gem packs that the player's coupon makes them bigger. Disappears once the
// player has seen the packs, until the shop is opened again.
class CouponShopShortcut : public Kiln::Component {
public:
    static constexpr int LayoutSettleFrames = 2;
    static constexpr float MinVisibleHeightFraction = 0.5F; // to count as seen

    static void Describe(Kiln::ClassInfo& info);
    void OnEnabled() override;
    void OnDisabled() override { _subscriptions.Clear(); }

private:
    void CheckSeen(const Kiln::ScrollView& page);
    bool IsSectionSeen(const Kiln::ScrollView& page) const;
    void Refresh() const;

    Kiln::Need<const CouponState> _coupon{*this};
    Kiln::Need<const MainShopData> _shop{*this};
    Kiln::Ref<Kiln::SceneObject> _visualObject;
    Kiln::Ref<MainShopSection> _gems;
    bool _isSeen = false;
    bool _isResolved = false; // the layout is done, so _isSeen is known
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
