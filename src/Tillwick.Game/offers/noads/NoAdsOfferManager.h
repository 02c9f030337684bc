#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/campaigns/Campaign.h"
#include "Tillwick.Game/campaigns/lifecycle/ILiveCampaigns.h"
#include "Tillwick.Game/offers/noads/NoAdsPackage.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class GameService;
class IAPManager;
class ICampaignLifecycles;
class IConfigProvider;
class NoAdsEntitlement;
struct IAPItem;

// A package, and the product as which it is sold.
struct NoAdsSale {
    std::shared_ptr<const IAPItem> Product;
    NoAdsPackage Package;
};

// Finds the campaign that sells a game without ads on the main farm.
class NoAdsOfferManager : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    static void Describe(Kiln::ClassInfo& info);
    NoAdsOfferManager(const GameService& game, const IConfigProvider& configs,
                      const ICampaignLifecycles& lifecycles, const NoAdsEntitlement& entitlement,
                      const IAPManager& store);
    void Initialize() override;
    void Dispose() override { _updates.End(); }

    // The campaign that is on, or null.
    Kiln::ReadOnlyProperty<Campaign::Pointer> Offer() const { return _offer; }
    LiveCampaignSource LiveCampaign() const;
    // Only while there is an offer.
    NoAdsSale SaleOf(NoAdsSlot slot) const;
    // Whether the player can buy it, and the popup and all prices are there.
    Kiln::ReadOnlyProperty<bool> IsIconVisible() const { return _isIconVisible; }
    // Whether a payment for one of the packages takes longer.
    Kiln::ReadOnlyProperty<bool> IsPending() const { return _isPending; }

private:
    void Update();
    bool CanSell(const Campaign& campaign) const;

    const GameService& _game;
    const IConfigProvider& _configs;
    const ICampaignLifecycles& _lifecycles;
    const IAPManager& _store;
    const Kiln::Property<Campaign::Pointer> _offer;
    const Kiln::Property<bool> _canSell;
    const Kiln::ReadOnlyProperty<bool> _isIconVisible;
    const Kiln::ReadOnlyProperty<bool> _isPending;
    Kiln::Subscription _updates;
};

} // namespace Quorvel::Tillwick
