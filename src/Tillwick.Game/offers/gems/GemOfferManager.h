#pragma once

#include "Tillwick.Game/offers/CampaignOffer.h"
#include "Tillwick.Game/offers/gems/GemOfferPurchase.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

// Runs the gem offer of the main farm: two rewards, sold together for gems, once in each campaign.
class GemOfferManager : public CampaignOffer {
public:
    static void Describe(Kiln::ClassInfo& info);
    GemOfferManager(GameService& game, CampaignProgressStore& store, const IConfigProvider& configs,
                    ICampaignLifecycles& lifecycles, const IServerTimeSync& serverTime, ISaveLoad& saveLoad,
                    const GemOfferAnalytics& analytics, GemOfferPurchase& purchase);

    // The offer that is on, or null.
    std::shared_ptr<GemOfferProgress> CurrentInstance() const;
    // The same, but also on an event's farm, where the offer isn't shown.
    std::shared_ptr<GemOfferProgress> FindRunning() const;
    // Buys the offer for its gems.
    GemOfferPurchaseResult Purchase();

protected:
    bool CanCreate(const Campaign& campaign) const override;
    Record Create(const Campaign& campaign) override;

private:
    const GemOfferAnalytics& _analytics;
    GemOfferPurchase& _purchase;
};

} // namespace Quorvel::Tillwick
