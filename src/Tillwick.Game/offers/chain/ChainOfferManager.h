#pragma once

#include "Tillwick.Game/offers/CampaignOffer.h"
#include "Tillwick.Game/offers/chain/ChainCard.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel {
class IConnectivityService;
}

namespace Quorvel::Tillwick {

class ChainOfferAnalytics;
class ChainOfferProgress;
class IAPManager;
class IRewardedAdLauncher;

// Runs the chain offer of the main farm: a row of cards that the player takes one after the other. Each pays
// at once, and the next one unlocks. ChainClaim says what it takes.
class ChainOfferManager : public CampaignOffer {
public:
    static void Describe(Kiln::ClassInfo& info);
    ChainOfferManager(GameService& game, CampaignProgressStore& store, const IConfigProvider& configs,
                      ICampaignLifecycles& lifecycles, const IServerTimeSync& serverTime, ISaveLoad& saveLoad,
                      const ChainOfferAnalytics& analytics, const IAPManager& iap,
                      const IRewardedAdLauncher& ads, const IConnectivityService& connectivity);

    // The chain that is on, or null.
    std::shared_ptr<ChainOfferProgress> CurrentInstance() const;
    // Its record changes in place: whoever shows it looks again at each value.
    Kiln::Stream<bool> Changed() const { return _changed; }
    void Update() override;

    ChainCardState GetCardState(const ChainOfferProgress& chain, int step) const;
    ChainCardBlocker GetCardBlocker(const ChainOfferProgress& chain, int step) const;

protected:
    bool IsOver(const CampaignProgress& offer) const override;
    bool Resume(CampaignProgress& offer, const Campaign& campaign) override;
    bool CanCreate(const Campaign& campaign) const override;
    Record Create(const Campaign& campaign) override;

private:
    void End(const ChainOfferProgress& chain);

    const ChainOfferAnalytics& _analytics;
    const IAPManager& _iap;
    const IRewardedAdLauncher& _ads;
    const IConnectivityService& _connectivity;
    const Kiln::Subject<bool> _changed;
};

} // namespace Quorvel::Tillwick
