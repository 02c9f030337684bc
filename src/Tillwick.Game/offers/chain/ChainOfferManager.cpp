#include "Tillwick.Game/offers/chain/ChainOfferManager.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/network/IConnectivityService.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/chain/ChainOfferAnalytics.h"
#include "Tillwick.Game/offers/chain/ChainOfferConfig.h"
#include "Tillwick.Game/offers/chain/ChainOfferProgress.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<IChainWindowModel> listedModel;
static const Kiln::Listed<ChainOfferManager> listed;

void IChainWindowModel::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<IChainWindowModel>(info).Member("TimeLeft", &IChainWindowModel::TimeLeft);
}

void ChainOfferManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ChainOfferManager>(info).Member("TimeLeft", &ChainOfferManager::TimeLeft);
}

ChainOfferManager::ChainOfferManager(GameService& game, CampaignProgressStore& store,
                                     const IConfigProvider& configs, ICampaignLifecycles& lifecycles,
                                     const IServerTimeSync& serverTime, ISaveLoad& saveLoad,
                                     const ChainOfferAnalytics& analytics, const IAPManager& iap,
                                     const IRewardedAdLauncher& ads, const IConnectivityService& connectivity)
    : CampaignOffer(ChainOfferConfig::FrameworkId, game, store, configs, lifecycles, serverTime, saveLoad),
      _analytics(analytics), _iap(iap), _ads(ads), _connectivity(connectivity) {}

std::shared_ptr<ChainOfferProgress> ChainOfferManager::CurrentInstance() const {
    return std::static_pointer_cast<ChainOfferProgress>(ActiveInstance().Value());
}

// Its way

void ChainOfferManager::Update() {
    if (SaveLoad.SuppressPlayerWrites()) return;
    for (const auto& chain : Store.All<ChainOfferProgress>(ChainOfferConfig::FrameworkId))
        if (IsOver(*chain)) End(*chain);
    CampaignOffer::Update();
    _changed.Publish(true);
}

// Whoever has begun in time to watch an ad or to pay still gets the card.
bool ChainOfferManager::IsOver(const CampaignProgress& offer) const {
    const auto claim = dynamic_cast<const ChainOfferProgress&>(offer).PendingClaim;
    const bool isClaiming =
        claim == ChainClaimKind::Ad || (claim == ChainClaimKind::Iap && _iap.PurchaseInProgress.Value());
    return CampaignOffer::IsOver(offer) && !isClaiming;
}

// Only the campaign's id stays, so that it isn't begun again.
void ChainOfferManager::End(const ChainOfferProgress& chain) {
    chain.IsTerminal() ? _analytics.TrackPurchased(chain) : _analytics.TrackExpired(chain);
    SaveLoad.SaveAsOne(Game.Player, "chain_ended", [&] { Store.Retire(chain.CampaignId, "ended"); });
}

bool ChainOfferManager::Resume(CampaignProgress& offer, const Campaign& campaign) {
    auto& chain = dynamic_cast<ChainOfferProgress&>(offer);
    if (chain.Cards.empty()) chain.Cards = campaign.As<ChainOfferConfig>().Cards();
    return std::ssize(chain.Cards) == chain.CardCount;
}

bool ChainOfferManager::CanCreate(const Campaign& campaign) const {
    return ChainRequirementConfig::AreMet(campaign.As<ChainOfferConfig>().Requirements,
                                          Game.Player.Level.Value());
}

CampaignOffer::Record ChainOfferManager::Create(const Campaign& campaign) {
    const auto& content = campaign.As<ChainOfferConfig>();
    const auto chain =
        std::make_shared<ChainOfferProgress>(campaign.CampaignId, campaign.StartTimeUtc, campaign.EndTimeUtc);
    chain->OfferId = content.OfferId;
    chain->Cards = content.Cards();
    chain->CardCount = static_cast<int>(chain->Cards.size());
    SaveLoad.SaveAsOne(Game.Player, "chain_activated", [&] { Store.Upsert(chain); });
    _analytics.TrackTriggered(*chain);
    return chain;
}

// Its cards

ChainCardState ChainOfferManager::GetCardState(const ChainOfferProgress& chain, int step) const {
    using enum ChainCardState;
    if (step != chain.CurrentStep) return step < chain.CurrentStep ? Claimed : Locked;
    if (!chain.PendingClaim) return Available;
    const auto* product = IAPManager::Items.Find(chain.LastIapAttempt);
    const bool isPending = product && _iap.PendingProducts.Contains((*product)->StoreProductId);
    return chain.PendingClaim == ChainClaimKind::Iap && isPending ? Pending : Claiming;
}

// An ad that is ready needs no network any more.
ChainCardBlocker ChainOfferManager::GetCardBlocker(const ChainOfferProgress& chain, int step) const {
    using enum ChainCardBlocker;
    if (&chain != CurrentInstance().get()) return OfferEnded;
    const bool isAd = chain.Cards[static_cast<std::size_t>(step)].Acquisition == ChainAcquisition::Ad;
    if (step != chain.CurrentStep || !isAd || _ads.entryReady().Value()) return None;
    return _connectivity.InternetConnectionAvailable().Value() ? AdLoading : Offline;
}

} // namespace Quorvel::Tillwick
