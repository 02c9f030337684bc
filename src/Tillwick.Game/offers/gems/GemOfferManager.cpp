#include "Tillwick.Game/offers/gems/GemOfferManager.h"

#include "Kiln/base/Log.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/data/TextUtils.h"
#include "Tillwick.Core/network/IServerTimeSync.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignCreationOrder.h"
#include "Tillwick.Game/campaigns/lifecycle/OfferContentReadiness.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/offers/OfferThanks.h"
#include "Tillwick.Game/offers/gems/GemOfferAnalytics.h"
#include "Tillwick.Game/offers/gems/GemOfferConfig.h"
#include "Tillwick.Game/offers/gems/GemOfferProgress.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <algorithm>
#include <cmath>

namespace Quorvel::Tillwick {

static const Kiln::Listed<GemOfferManager> listed;

using Offer = GemOfferManager::Offer;

static std::string IdOf(const Offer& offer) { return offer ? offer->CampaignId : ""; }

void GemOfferManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<GemOfferManager>(info).Member("TimeLeft", &GemOfferManager::TimeLeft);
}

GemOfferManager::GemOfferManager(GameService& game, CampaignProgressStore& store,
                                 const IConfigProvider& configs, ICampaignLifecycles& lifecycles,
                                 const IServerTimeSync& serverTime, ISaveLoad& saveLoad,
                                 RewardService& rewards, const GemOfferAnalytics& analytics,
                                 const OfferSales& sales)
    : _game(game), _store(store), _configs(configs), _lifecycles(lifecycles), _serverTime(serverTime),
      _saveLoad(saveLoad), _rewards(rewards), _analytics(analytics), _sales(sales),
      _isShowable(OfferContentReadiness(lifecycles, _activeInstance.Map(IdOf)).ToProperty()),
      _campaignStartUtc(
          _activeInstance
              .Map([](const Offer& offer) { return offer ? std::optional(offer->StartUtc) : std::nullopt; })
              .ToProperty()) {}

// What an offer depends on changes rarely, and nobody minds a second.
void GemOfferManager::Initialize() {
    if (_game.IsMainLocation()) _updates = Kiln::Timer(0, 1).Subscribe([this](std::int64_t) { Update(); });
}

LiveCampaignSource GemOfferManager::LiveCampaign() const {
    return {GemOfferConfig::FrameworkId, _activeInstance.Map(IdOf)};
}

Kiln::Stream<std::string> GemOfferManager::TimeLeft() const {
    return _secondsLeft.Map(TextUtils::FormatSecondsShortWithDays);
}

void GemOfferManager::Update() {
    auto offer = FindActive();
    if (!offer) offer = TryCreate();
    _activeInstance.Set(offer);
    const double seconds = offer ? (offer->EndUtc - _game.timeService.NowUTC()).TotalSeconds() : 0;
    _secondsLeft.Set(static_cast<std::int64_t>(std::ceil(seconds)));
}

// A campaign that is no longer published takes its offer with it.
Offer GemOfferManager::FindActive() const {
    const auto campaigns = _configs.GetCampaigns(GemOfferConfig::FrameworkId).Value();
    for (const auto& offer : _store.All<GemOfferProgress>(GemOfferConfig::FrameworkId)) {
        const bool isPublished =
            std::ranges::find(campaigns, offer->CampaignId, &Campaign::CampaignId) != campaigns.end();
        if (isPublished && !offer->IsTerminal() && offer->EndUtc > _game.timeService.NowUTC()) return offer;
    }
    return nullptr;
}

// It begins as soon as its skin is there.
Offer GemOfferManager::TryCreate() {
    const auto campaign =
        CampaignCreationOrder::Choose(_lifecycles, _configs.GetCampaigns(GemOfferConfig::FrameworkId).Value(),
                                      [this](const Campaign& each) { return CanCreate(each); });
    _next = campaign ? _lifecycles.KeepAlive(campaign->CampaignId) : Kiln::Subscription();
    if (!campaign || !_lifecycles.IsContentReady(campaign->CampaignId)) return nullptr;
    auto offer = std::make_shared<GemOfferProgress>(campaign->CampaignId, campaign->StartTimeUtc,
                                                    campaign->EndTimeUtc, campaign->As<GemOfferConfig>());
    _store.Upsert(offer);
    _analytics.TrackTriggered(*offer);
    return offer;
}

bool GemOfferManager::CanCreate(const Campaign& campaign) const {
    const auto now = _game.timeService.NowUTC();
    const auto& player = _game.Player;
    return _serverTime.IsServerTimeSyncedThisSession().Value() && campaign.StartTimeUtc <= now &&
           campaign.EndTimeUtc > now && !_store.Contains(campaign.CampaignId) &&
           _game.UI->TutorialDone.Value() && !_saveLoad.SuppressPlayerWrites() &&
           !player.CloudSyncConflict.Value() &&
           ChainRequirementConfig::AreMet(campaign.As<GemOfferConfig>().Requirements, player.Level.Value());
}

GemOfferPurchaseResult GemOfferManager::Purchase() {
    const auto offer = _activeInstance.Value();
    if (!offer || offer->IsTerminal() || offer->EndUtc <= _game.timeService.NowUTC())
        return GemOfferPurchaseResult::Unavailable;
    if (_game.Funds.SpendableGems() < offer->Terms.GemPrice) return GemOfferPurchaseResult::NotEnoughGems;

    auto result = GemOfferPurchaseResult::Unavailable;
    _saveLoad.SaveAsOne(_game.Player, "gem_offer_purchased", [&] { result = Sell(*offer); });
    Update();
    if (result != GemOfferPurchaseResult::Purchased) return result;
    _analytics.TrackPurchased(*offer);
    for (const auto& reward : offer->Terms.Rewards())
        _sales.Delivered.Publish(reward);
    return result;
}

// Whatever happens, the offer is over. If something can't be given, the gems come back.
GemOfferPurchaseResult GemOfferManager::Sell(GemOfferProgress& offer) {
    const auto& terms = offer.Terms;
    offer.Status = GemOfferStatus::Purchased;
    _game.Funds.SpendFunds(terms.GemPrice, CurrencyType::Gem, "GemOffer",
                           terms.OfferId + ":" + offer.CampaignId);
    try {
        for (const auto& reward : terms.Rewards())
            _rewards.GiveReward(
                {.Reward = reward, .IncomeType = IncomeType::GemOffer, .BundleId = terms.OfferId});
        return GemOfferPurchaseResult::Purchased;
    } catch (...) {
        Kiln::LogError("[GemOffer] granting what is in " + terms.OfferId, std::current_exception());
        _game.Funds.GainFunds(terms.GemPrice, CurrencyType::Gem, "GemOffer", "refund");
        return GemOfferPurchaseResult::Unavailable;
    }
}

} // namespace Quorvel::Tillwick
