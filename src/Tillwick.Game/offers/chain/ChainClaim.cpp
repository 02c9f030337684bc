/*
 * Checks whether the current card can be claimed, then gives it at once or starts an ad or a
 * payment. PendingClaim on the chain marks what is under way, and the events subscribed to in
 * Initialize finish or release it. Free cards, gem cards and watched ads go through Take, which
 * saves the reward and the step together. Payments have their reward delivered by the store's
 * side, so TakePaid just moves the chain on.
 */
#include "Tillwick.Game/offers/chain/ChainClaim.h"

#include "Tillwick.Ads/IAdService.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/campaigns/progress/CampaignProgressStore.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/offers/OfferSales.h"
#include "Tillwick.Game/offers/chain/ChainOfferAnalytics.h"
#include "Tillwick.Game/offers/chain/ChainOfferConfig.h"
#include "Tillwick.Game/offers/chain/ChainOfferManager.h"
#include "Tillwick.Game/offers/chain/ChainOfferProgress.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

#include <algorithm>

namespace Quorvel::Tillwick {

using enum ChainClaimResult;

void ChainClaim::Initialize() {
    _subscriptions.Add(_launcher.RewardEarned()
                           .Filter([](AdPlacement placement) { return placement == AdPlacement::chainOffer; })
                           .Subscribe([this](AdPlacement) { TakeWatched(); }));
    // Takes any argument, since the three events below differ in what they carry. Each of them is
    // just a reason to look again at what the store knows.
    const auto dropLost = [this](const auto&) { DropLostPayments(); };
    _subscriptions.Add(_iap.IAPNotCompleted.Subscribe(dropLost));
    _subscriptions.Add(_iap.IAPRefunded.Subscribe(dropLost));
    _subscriptions.Add(_payments.PaymentsTold.Subscribe(dropLost));
    _subscriptions.Add(
        _iap.IAPCompleted.Subscribe([this](const IAPTransactionState& purchase) { TakePaid(purchase); }));
}

void ChainClaim::Dispose() {
    // The wait for an ad captures this object, so it has to end along with the subscriptions.
    _patience.End();
    _subscriptions.End();
}

ChainClaimResult ChainClaim::Claim(int step) {
    const auto chain = _manager.CurrentInstance();
    if (!chain) return NotCurrentStep;
    if (_saveLoad.SuppressPlayerWrites()) return WritesSuppressed;
    // A chain that ends exactly now has already expired.
    if (chain->EndUtc <= _game.timeService.NowUTC()) return Expired;
    // A second tap on a card that was just claimed still carries the old step and stops here.
    if (step != chain->CurrentStep) return NotCurrentStep;
    if (_manager.GetCardState(*chain, step) == ChainCardState::Claiming) return ClaimInFlight;
    switch (chain->Cards[static_cast<std::size_t>(step)].Acquisition) {
    case ChainAcquisition::Ad:
        return WatchAd(chain);
    case ChainAcquisition::Iap:
        return Buy(*chain);
    default:
        return Take(*chain);
    }
}

// Price, reward and step reach the disk together. If the reward can't be given, the card stays where it is.
ChainClaimResult ChainClaim::Take(ChainOfferProgress& chain) {
    // A copy, since GrantStep moves the chain on while the card is still needed for the analytics
    // and the event.
    const ChainCard card = chain.Cards[static_cast<std::size_t>(chain.CurrentStep)];
    if (_game.Funds.SpendableGems() < card.GemPrice) return NotEnoughGems;
    const bool isForAd = card.Acquisition == ChainAcquisition::Ad;
    bool isDelivered = false;
    _saveLoad.SaveAsOne(_game.Player, "chain_claim", [&] {
        // The detail is written before GrantStep, so it names the step that was claimed.
        isDelivered = _sales.Deliver({.Rewards = {card.Reward},
                                      .GemPrice = card.GemPrice,
                                      .IncomeType = isForAd ? IncomeType::Ad : IncomeType::ChainOffer,
                                      .OfferId = chain.OfferId,
                                      .Detail = std::to_string(chain.CurrentStep)});
        if (isDelivered) chain.GrantStep();
    });
    if (!isDelivered) return Blocked;
    // What follows the save runs only after a delivery, so nobody hears of a reward that was
    // refused.
    _analytics.TrackCardClaimed(chain, card);
    _sales.Delivered.Publish(card.Reward);
    _manager.Update();
    return Claimed;
}

// Ads

// It may earn its reward inside the call, and some networks tell of that only after the ad has closed.
ChainClaimResult ChainClaim::WatchAd(const Chain& chain) {
    if (!_launcher.entryReady().Value()) return Blocked;
    // Noted before the ad is requested, because TakeWatched may run inside that call and compares
    // against these.
    _watchedChain = chain;
    _watchedStep = chain->CurrentStep;
    chain->PendingClaim = ChainClaimKind::Ad;

    constexpr double afterClosing = 5;
    constexpr double longest = 300;
    const auto isOurs = [](const AdResult& ad) { return ad.placement == AdPlacement::chainOffer; };
    const auto isOver = [](const auto&) { return true; };
    // The first of three ends the wait: a failure, 5 seconds after closing, or 300 seconds in all.
    // The delay after closing leaves time for a late reward. This must be set up before the
    // request, or a failure inside the call would go unheard.
    _patience = Kiln::Merge<bool>(_ads.AdFailed().Filter(isOurs).Map(isOver),
                                  _ads.AdClosed()
                                      .Filter(isOurs)
                                      .SwitchMap([](const AdResult&) { return Kiln::Timer(afterClosing); })
                                      .Map(isOver),
                                  Kiln::Timer(longest).Map(isOver))
                    .First()
                    .Subscribe([this, chain](bool) {
                        // Clears just an ad's mark, so a payment begun in the meantime stays
                        // pending. The watched card is kept, so a reward that comes even later can
                        // still be taken.
                        if (chain->PendingClaim == ChainClaimKind::Ad) chain->PendingClaim.reset();
                        _manager.Update();
                    });
    _manager.Update();
    _launcher.RequestReward(AdPlacement::chainOffer);
    // If the ad paid out inside the call, the step has grown, say from 2 to 3. If it failed there,
    // the mark is gone and the result is Blocked.
    if (chain->CurrentStep > _watchedStep) return Claimed;
    return chain->PendingClaim ? Started : Blocked;
}

void ChainClaim::TakeWatched() {
    const auto chain = _watchedChain;
    // Once the card is taken, the step no longer matches, so a reward told twice counts once. One
    // for a chain that is no longer current is dropped.
    if (!chain || chain != _manager.CurrentInstance() || chain->CurrentStep != _watchedStep) return;
    // If the reward can't be given, the wait goes on and frees the card later.
    if (Take(*chain) == Claimed) _patience.End();
}

// Money

ChainClaimResult ChainClaim::Buy(ChainOfferProgress& chain) {
    const auto& card = chain.Cards[static_cast<std::size_t>(chain.CurrentStep)];
    // Works on a copy, so the card's reward replaces the product's own for this purchase and the
    // shared item stays unchanged. The id must be among the items.
    auto product = **IAPManager::Items.Find(card.IapBundleId);
    product.Reward = card.Reward;
    product.ExtraRewards.clear();
    // Saved before the store is called, so a payment that arrives after a restart still finds its
    // chain by LastIapAttempt.
    _saveLoad.SaveAsOne(_game.Player, "chain_claim_start", [&] {
        chain.PendingClaim = ChainClaimKind::Iap;
        chain.LastIapAttempt = card.IapBundleId;
        chain.LastIapAttemptUtc = _game.timeService.NowUTC();
    });
    _iap.BuyIAP(product, "chainOffer");
    DropLostPayments(); // the store may have refused, and has told the player why
    if (!chain.PendingClaim) return StoreNotReady;
    // The mark survived, so the purchase is either running now or waiting in the store.
    return _iap.PurchaseInProgress.Value() ? Started : PurchasePending;
}

// The reward comes with the payment: this runs inside the save that delivers it.
void ChainClaim::TakePaid(const IAPTransactionState& purchase) {
    const auto& product = *purchase.Item;
    // Looks through the stored chains, not just the current one, since a payment may come after
    // its chain was replaced.
    auto chains = _store.All<ChainOfferProgress>(ChainOfferConfig::FrameworkId);
    std::erase_if(chains, [&](const Chain& chain) { return chain->LastIapAttempt != product.BundleId; });
    // The purchase belongs to no chain, and max needs at least one entry.
    if (chains.empty()) return;
    const auto chain =
        std::ranges::max(chains, {}, [](const Chain& each) { return each->PendingClaim.has_value(); });
    chain->GrantStep();
    // Built from the purchase, since the chain's current step has already moved on.
    _analytics.TrackCardClaimed(*chain, {ChainAcquisition::Iap, product.Reward, 0, product.BundleId});
    _manager.Update();
}

// What the store doesn't know of can be bought again. Should a payment come after all, it still finds its
// card.
void ChainClaim::DropLostPayments() {
    for (const auto& chain : _store.All<ChainOfferProgress>(ChainOfferConfig::FrameworkId)) {
        const auto* product = IAPManager::Items.Find(chain->LastIapAttempt);
        const auto active = _iap.CurrentlyActiveIAP.Value();
        const bool isActive = active && active->BundleId == chain->LastIapAttempt;
        const bool isPending = product && _iap.PendingProducts.Contains((*product)->StoreProductId);
        // Ads are left to their own wait. Just the mark is cleared, and LastIapAttempt stays for
        // TakePaid to match.
        if (chain->PendingClaim != ChainClaimKind::Iap || isActive || isPending) continue;
        _saveLoad.SaveAsOne(_game.Player, "chain_claim", [&] { chain->PendingClaim.reset(); });
    }
    _manager.Update();
}

} // namespace Quorvel::Tillwick
