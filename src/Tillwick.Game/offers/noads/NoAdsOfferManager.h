#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Tillwick.Game/campaigns/Campaign.h"
#include "Tillwick.Game/campaigns/lifecycle/ILiveCampaigns.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferSnapshot.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class GameService;
class IAPManager;
class ICampaignLifecycles;
class IConfigProvider;
class NoAdsEntitlement;
class NoAdsPersistence;

// Finds the campaign that sells No Ads. Runs on all farms.
class NoAdsOfferManager : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    static void Describe(Kiln::ClassInfo& info);
    NoAdsOfferManager(GameService& game, const IConfigProvider& configs,
                      const ICampaignLifecycles& lifecycles, const NoAdsEntitlement& entitlement,
                      const IAPManager& store, NoAdsPersistence& persistence);
    void Initialize() override;
    void Dispose() override {
        _updates.End();
        _rejections.End();
    }

    // The current offer, also for players who have bought it. Empty without a campaign.
    Kiln::ReadOnlyProperty<std::optional<NoAdsOfferSnapshot>> Offer() const { return _offer; }
    LiveCampaignSource LiveCampaign() const;
    // Whether the player can buy the offer, and the popup and all prices have loaded.
    Kiln::ReadOnlyProperty<bool> IsIconVisible() const { return _isIconVisible; }
    // Says what is missing for the icon, if anything.
    std::string DebugIconReport() const;

private:
    void Update();
    void UpdateIcon(Kiln::DateTime now, bool isTutorialDone);
    void SetCampaign(const Campaign::Pointer& campaign);
    void RememberLastKnown(const NoAdsOfferSnapshot& offer);

    GameService& _game;
    const IConfigProvider& _configs;
    const Kiln::ReadOnlyProperty<std::vector<Campaign::Pointer>> _campaigns;
    const ICampaignLifecycles& _lifecycles;
    const NoAdsEntitlement& _entitlement;
    const IAPManager& _store;
    NoAdsPersistence& _persistence;
    Campaign::Pointer _campaign;
    Kiln::Property<std::optional<NoAdsOfferSnapshot>> _offer;
    Kiln::Property<bool> _isIconVisible;
    std::vector<std::string> _missing;
    Kiln::Subscription _rejections;
    Kiln::Subscription _updates;
};

} // namespace Quorvel::Tillwick
