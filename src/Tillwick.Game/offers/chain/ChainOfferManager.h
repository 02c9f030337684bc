#pragma once

#include "Tillwick.Game/offers/CampaignOffer.h"
#include "Tillwick.Game/offers/chain/IChainWindowModel.h"

namespace Quorvel {
class IConnectivityService;
}

namespace Quorvel::Tillwick {

class ChainOfferAnalytics;
class IAPManager;
class IRewardedAdLauncher;

// Runs the chain offer of the main farm: a row of cards that the player takes one after the other. Each pays
// at once, and the next one unlocks. ChainClaim says what it takes.
class ChainOfferManager : public CampaignOffer, public IChainWindowModel {
public:
    static void Describe(Kiln::ClassInfo& info);
    ChainOfferManager(GameService& game, CampaignProgressStore& store, const IConfigProvider& configs,
                      ICampaignLifecycles& lifecycles, const IServerTimeSync& serverTime, ISaveLoad& saveLoad,
                      const ChainOfferAnalytics& analytics, const IAPManager& iap,
                      const IRewardedAdLauncher& ads, const IConnectivityService& connectivity);

    std::shared_ptr<ChainOfferProgress> CurrentInstance() const override;
    Kiln::Stream<std::string> TimeLeft() const override { return CampaignOffer::TimeLeft(); }
    Kiln::Stream<bool> Changed() const override { return _changed; }
    ChainCardState GetCardState(const ChainOfferProgress& chain, int step) const override;
    ChainCardBlocker GetCardBlocker(const ChainOfferProgress& chain, int step) const override;
    void Update() override;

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
