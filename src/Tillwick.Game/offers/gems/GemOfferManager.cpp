#include "Tillwick.Game/offers/gems/GemOfferManager.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/offers/OfferSales.h"
#include "Tillwick.Game/offers/gems/GemOfferAnalytics.h"
#include "Tillwick.Game/offers/gems/GemOfferConfig.h"
#include "Tillwick.Game/offers/gems/GemOfferProgress.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<GemOfferManager> listed;

void GemOfferManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<GemOfferManager>(info).Member("TimeLeft", &GemOfferManager::TimeLeft);
}

GemOfferManager::GemOfferManager(GameService& game, CampaignProgressStore& store,
                                 const IConfigProvider& configs, ICampaignLifecycles& lifecycles,
                                 const IServerTimeSync& serverTime, ISaveLoad& saveLoad,
                                 const GemOfferAnalytics& analytics, const OfferSales& sales)
    : CampaignOffer(GemOfferConfig::FrameworkId, game, store, configs, lifecycles, serverTime, saveLoad),
      _analytics(analytics), _sales(sales) {}

std::shared_ptr<GemOfferProgress> GemOfferManager::CurrentInstance() const {
    return std::static_pointer_cast<GemOfferProgress>(ActiveInstance().Value());
}

bool GemOfferManager::CanCreate(const Campaign& campaign) const {
    return ChainRequirementConfig::AreMet(campaign.As<GemOfferConfig>().Requirements,
                                          Game.Player.Level.Value());
}

CampaignOffer::Record GemOfferManager::Create(const Campaign& campaign) {
    const auto offer = std::make_shared<GemOfferProgress>(campaign.CampaignId, campaign.StartTimeUtc,
                                                          campaign.EndTimeUtc, campaign.As<GemOfferConfig>());
    SaveLoad.SaveAsOne(Game.Player, "gem_offer_activated", [&] { Store.Upsert(offer); });
    _analytics.TrackTriggered(*offer);
    return offer;
}

// Whatever happens, the offer is over.
GemOfferPurchaseResult GemOfferManager::Purchase() {
    using enum GemOfferPurchaseResult;
    const auto offer = CurrentInstance();
    if (!offer || IsOver(*offer)) return Unavailable;
    if (Game.Funds.SpendableGems() < offer->GemPrice) return NotEnoughGems;

    const auto [first, second] = offer->Rewards();
    bool isDelivered = false;
    SaveLoad.SaveAsOne(Game.Player, "gem_offer_purchased", [&] {
        offer->Status = GemOfferStatus::Purchased;
        isDelivered = _sales.Deliver({.Rewards = {first, second},
                                      .GemPrice = offer->GemPrice,
                                      .IncomeType = IncomeType::GemOffer,
                                      .OfferId = offer->OfferId,
                                      .Detail = offer->CampaignId});
    });
    Update();
    if (!isDelivered) return Unavailable;
    _analytics.TrackPurchased(*offer);
    for (const auto& reward : {first, second})
        _sales.Delivered.Publish(reward);
    return Purchased;
}

} // namespace Quorvel::Tillwick
