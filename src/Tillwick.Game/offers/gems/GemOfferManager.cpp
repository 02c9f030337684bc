/*
 * Creates, finds and sells the gem offer on top of CampaignOffer, which holds the active instance.
 * CanCreate decides by the player's level, Create saves the new record and then reports it, and
 * Purchase leaves payment and delivery to GemOfferPurchase.
 */
#include "Tillwick.Game/offers/gems/GemOfferManager.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/farm/GameService.h"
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
                                 const GemOfferAnalytics& analytics, GemOfferPurchase& purchase)
    : CampaignOffer(GemOfferIds::FrameworkId, game, store, configs, lifecycles, serverTime, saveLoad),
      _analytics(analytics), _purchase(purchase) {}

std::shared_ptr<GemOfferProgress> GemOfferManager::CurrentInstance() const {
    // The cast isn't checked at run time. It relies on records with this framework id being
    // GemOfferProgress, as Create and the codec make them.
    return std::static_pointer_cast<GemOfferProgress>(ActiveInstance().Value());
}

std::shared_ptr<GemOfferProgress> GemOfferManager::FindRunning() const {
    return std::static_pointer_cast<GemOfferProgress>(FindActive());
}

bool GemOfferManager::CanCreate(const Campaign& campaign) const {
    return ChainRequirementConfig::AreMet(campaign.As<GemOfferConfig>().Requirements,
                                          Game.Player.Level.Value());
}

CampaignOffer::Record GemOfferManager::Create(const Campaign& campaign) {
    // Raises an error on invalid terms, before anything is saved or reported.
    const auto offer = GemOfferProgress::Create(campaign);
    SaveLoad.SaveAsOne(Game.Player, "gem_offer_activated", [&] { Store.Upsert(offer); });
    _analytics.TrackTriggered(*offer);
    return offer;
}

GemOfferPurchaseResult GemOfferManager::Purchase() {
    // Takes the shown offer and not the running one, so nothing can be bought on an event's farm.
    // The local pointer also keeps the record alive during the sale.
    const auto offer = CurrentInstance();
    if (!offer || IsOver(*offer)) return GemOfferPurchaseResult::Unavailable;
    const auto result = _purchase.Execute(*offer);
    // Runs whatever the result, because even a failed delivery ends the offer.
    Update();
    return result;
}

} // namespace Quorvel::Tillwick
