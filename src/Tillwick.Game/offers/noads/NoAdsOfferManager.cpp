#include "Tillwick.Game/offers/noads/NoAdsOfferManager.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignCreationOrder.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/noads/NoAdsEntitlement.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferConfig.h"
#include "Tillwick.Game/offers/noads/NoAdsSkus.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<NoAdsOfferManager> listed;

void NoAdsOfferManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<NoAdsOfferManager>(info).Member("IsIconVisible", &NoAdsOfferManager::IsIconVisible);
}

static NoAdsSale MakeSale(const Campaign& campaign, NoAdsSlot slot) {
    const auto& content = campaign.As<NoAdsOfferConfig>();
    const auto& terms = content.Of(slot);
    const int days = slot == NoAdsSlot::Lifetime ? 0 : terms.DurationDays;
    return {NoAdsSkus::Find(terms.BundleId), {slot, days, terms.Gems, campaign.CampaignId, content.OfferId}};
}

NoAdsOfferManager::NoAdsOfferManager(const GameService& game, const IConfigProvider& configs,
                                     const ICampaignLifecycles& lifecycles,
                                     const NoAdsEntitlement& entitlement, const IAPManager& store)
    : _game(game), _configs(configs), _lifecycles(lifecycles), _store(store),
      _isIconVisible(Kiln::CombineLatest(_canSell, entitlement.IsActive(),
                                         [](bool canSell, bool hasNoAds) { return canSell && !hasNoAds; })
                         .ToProperty()),
      _isPending(store.PendingProducts.Count()
                     .Map([&store](auto) {
                         return std::ranges::any_of(store.PendingProducts, [](const auto& id) {
                             const auto item = IAPManager::ResolveBySku(id);
                             return item && NoAdsSkus::IsNoAdsProduct(*item);
                         });
                     })
                     .ToProperty()) {}

// What an offer depends on changes rarely, and nobody minds a second.
void NoAdsOfferManager::Initialize() {
    if (_game.IsMainLocation()) _updates = Kiln::Timer(0, 1).Subscribe([this](std::int64_t) { Update(); });
}

LiveCampaignSource NoAdsOfferManager::LiveCampaign() const {
    return {NoAdsOfferConfig::FrameworkId,
            _offer.Map([](const auto& campaign) { return campaign ? campaign->CampaignId : ""; })};
}

NoAdsSale NoAdsOfferManager::SaleOf(NoAdsSlot slot) const { return MakeSale(*_offer.Value(), slot); }

// A payment may come back when nobody knows any more what was sold, so that is kept.
void NoAdsOfferManager::Update() {
    const auto now = _game.timeService.NowUTC();
    const auto offer = CampaignCreationOrder::Choose(
        _lifecycles, _configs.GetCampaigns(NoAdsOfferConfig::FrameworkId).Value(), [&](const Campaign& each) {
            return _game.UI->TutorialDone.Value() && each.StartTimeUtc <= now && now < each.EndTimeUtc;
        });
    if (offer && offer != _offer.Value())
        for (const auto slot : NoAdsSlots) {
            const auto sale = MakeSale(*offer, slot);
            _game.Player.NoAds.LastKnown[sale.Product->StoreProductId] = sale.Package;
        }
    _offer.Set(offer);
    _canSell.Set(offer && CanSell(*offer));
}

// Newcomers aren't asked on their first day.
bool NoAdsOfferManager::CanSell(const Campaign& campaign) const {
    const auto isInStore = [&](NoAdsSlot slot) {
        const auto& product = *MakeSale(campaign, slot).Product;
        return product.StoreProduct.Value() || _store.PendingProducts.Contains(product.StoreProductId);
    };
    return _lifecycles.IsContentReady(campaign.CampaignId) &&
           _game.timeService.NowTicks() - _game.Player.InstallTime >= Kiln::ticksPerDay &&
           std::ranges::all_of(NoAdsSlots, isInStore);
}

} // namespace Quorvel::Tillwick
