/*
 * Picks the No Ads campaign to offer and works out whether its icon may show. Each second Update
 * chooses a campaign, turns it into the offer snapshot and then tests the conditions of the icon
 * against that snapshot. A new campaign also writes its packages to the save, where
 * NoAdsEntitlement looks them up when a payment comes without a package in its note.
 */
#include "Tillwick.Game/offers/noads/NoAdsOfferManager.h"

#include "Kiln/base/Text.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/campaigns/lifecycle/CampaignCreationOrder.h"
#include "Tillwick.Game/campaigns/lifecycle/ICampaignLifecycles.h"
#include "Tillwick.Game/cloud/config/IConfigProvider.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/noads/NoAdsEntitlement.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferConfig.h"
#include "Tillwick.Game/offers/noads/NoAdsOfferPolicy.h"
#include "Tillwick.Game/offers/noads/NoAdsPersistence.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <utility>

namespace Quorvel::Tillwick {

static const Kiln::Listed<NoAdsOfferManager> listed;

void NoAdsOfferManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<NoAdsOfferManager>(info).Member("IsIconVisible", &NoAdsOfferManager::IsIconVisible);
}

NoAdsOfferManager::NoAdsOfferManager(GameService& game, const IConfigProvider& configs,
                                     const ICampaignLifecycles& lifecycles,
                                     const NoAdsEntitlement& entitlement, const IAPManager& store,
                                     NoAdsPersistence& persistence)
    : _game(game), _configs(configs), _campaigns(configs.GetCampaigns(NoAdsOfferConfig::FrameworkId)),
      _lifecycles(lifecycles), _entitlement(entitlement), _store(store), _persistence(persistence) {}

// Checks once a second: offers change rarely, and a short delay doesn't matter.
void NoAdsOfferManager::Initialize() {
    _rejections = _configs.ReportRejections(NoAdsOfferConfig::FrameworkId, "[NoAds]");
    _updates = Kiln::Timer(0, 1).Subscribe([this](std::int64_t) { Update(); });
}

// Maps the offer to its campaign id, so the source changes along with the offer. Without an offer
// the id is empty.
LiveCampaignSource NoAdsOfferManager::LiveCampaign() const {
    return {NoAdsOfferConfig::FrameworkId,
            _offer.Map([](const auto& offer) { return offer ? offer->CampaignId : ""; })};
}

void NoAdsOfferManager::Update() {
    const auto now = _game.timeService.NowUTC();
    const bool isTutorialDone = _game.UI->TutorialDone.Value();
    // Until the tutorial is done, the test turns down each campaign. Whether the player already
    // has No Ads doesn't matter here, only for the icon.
    SetCampaign(CampaignCreationOrder::Choose(_lifecycles, _campaigns.Value(), [&](const Campaign& each) {
        return isTutorialDone && each.IsOn(now);
    }));
    // This must come after SetCampaign, because it reads the offer set there.
    UpdateIcon(now, isTutorialDone);
}

void NoAdsOfferManager::UpdateIcon(Kiln::DateTime now, bool isTutorialDone) {
    const auto& offer = _offer.Value();
    const Kiln::DateTime installed(_game.Player.InstallTime);
    // The last two conditions need an offer, so they fail along with the first. Without a campaign
    // an eligible player's report reads "NoAdsOffer: failed gates: HasOffer, ContentReady,
    // StoreReady".
    const std::pair<const char*, bool> inputs[] = {
        {"HasOffer", offer.has_value()},
        {"Eligible",
         NoAdsOfferPolicy::IsEligible(now, installed, isTutorialDone, _entitlement.IsActive().Value())},
        {"ContentReady", offer && _lifecycles.IsContentReady(offer->CampaignId)},
        {"StoreReady", offer && NoAdsOfferPolicy::IsStoreReady(*offer, _store)},
    };
    _missing.clear();
    for (const auto& [name, isThere] : inputs)
        if (!isThere) _missing.emplace_back(name);
    _isIconVisible.Set(_missing.empty());
}

std::string NoAdsOfferManager::DebugIconReport() const {
    return "NoAdsOffer: " +
           (_missing.empty() ? "can be bought" : "failed gates: " + Kiln::Join(_missing, ", "));
}

void NoAdsOfferManager::SetCampaign(const Campaign::Pointer& campaign) {
    // Stores the new campaign and compares it with the old one, so the steps below run on a change
    // and not every second.
    if (std::exchange(_campaign, campaign) == campaign) return;
    _offer.Set(campaign ? std::optional(NoAdsOfferSnapshot::From(*campaign)) : std::nullopt);
    // The offer must be set by now, as its value is read here.
    if (campaign) RememberLastKnown(*_offer.Value());
}

// Saves what is on offer, because a payment may arrive when its campaign is gone.
void NoAdsOfferManager::RememberLastKnown(const NoAdsOfferSnapshot& offer) {
    // Works on a copy, to see whether anything changes. Packages of earlier campaigns stay in it,
    // and one with the same Sku is replaced.
    auto known = _game.Player.NoAds.LastKnown;
    for (const auto slot : NoAdsSlots)
        known[offer.Of(slot).Sku] = offer.Of(slot);
    // After a restart the same campaign is chosen anew, but with the same packages nothing needs
    // saving.
    if (known == _game.Player.NoAds.LastKnown) return;
    _game.Player.NoAds.LastKnown = known;
    _persistence.Save("last_known");
}

} // namespace Quorvel::Tillwick
