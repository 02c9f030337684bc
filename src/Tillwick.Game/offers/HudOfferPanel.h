#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Game/offers/PromotionSlot.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class BundleOfferMenu;
class EventOfferRunner;
class EventShopItemRunner;
class GameService;

// The offers' icons on the HUD: at most two, in a fixed order. The chain offer and the gem offer share the
// first place, then come the bundle on offer and No Ads. An event's farm shows the event's own offer and No
// Ads.
class HudOfferPanel : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const EventOfferRunner* eventOffers) { _eventOffers = eventOffers; }
    static constexpr auto Injection = &HudOfferPanel::Init;
    void OnStart() override;

    void ShowNoAds(bool visible) { SetVisible(_noAdsOffer, visible); }
    // Adds an icon to the column, or removes it.
    void SetVisible(const Kiln::Ref<Kiln::SceneObject>& view, bool visible);

private:
    // If the HUD has no icon for gem offers, the chain offer gets their place.
    Kiln::Stream<PromotionSlot::Owner> OwnerInSight();
    void OnPromotionSlotChanged(PromotionSlot::Owner owner);
    // Logs errors, so that they don't affect other offers.
    void SetSlotVisible(const Kiln::Ref<Kiln::SceneObject>& view, bool visible, const char* tag);
    void UpdateRecurringOffer(const std::string& bundleId);
    void UpdateEventOffer(const std::shared_ptr<EventShopItemRunner>& offer);
    // Icons with a lower rank are higher in the column.
    static constexpr int ChainRank = 0; // also for the gem offer and an event's own offer
    static constexpr int RecurringRank = 1;
    static constexpr int NoAdsRank = 2;
    int RankOf(const Kiln::SceneObject& view) const;
    void RefreshLayout();

    Kiln::Need<const GameService> _game{*this};
    Kiln::Need<const BundleOfferMenu> _bundles{*this};
    Kiln::Need<const PromotionSlot> _promotionSlot{*this};
    Kiln::Need<const GameInstantiator> _instantiator{*this};
    const EventOfferRunner* _eventOffers = nullptr; // only on the farm of an event

    Kiln::Ref<Kiln::SceneObject> _recurringOffer;
    Kiln::Ref<Kiln::SceneObject> _chainOffer;
    Kiln::Ref<Kiln::SceneObject> _gemOffer;
    Kiln::Ref<Kiln::SceneObject> _noAdsOffer;
    Kiln::Ref<Kiln::SceneObject> _eventOffer;
    ObjectTemplate _eventOfferPrefab;
    float _slotSpacing = 90;
    std::vector<Kiln::Ref<Kiln::SceneObject>> _visibleOffers; // from top to bottom
};

} // namespace Quorvel::Tillwick
