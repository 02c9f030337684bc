/*
 * Carries out the steps of a claim: checks what the card needs, saves the claim where an ad or
 * payment must be awaited, waits, and ends by granting, recording or reverting. The outcome goes
 * into Target->Result. It must be set before the change to Done, because the coordinator reads it
 * as soon as Done is reached.
 */
#include "Tillwick.Game/offers/chain/claims/ChainClaimStates.h"

#include "Tillwick.Game/offers/OfferRewards.h"
#include "Tillwick.Game/offers/chain/ChainOfferIds.h"
#include "Tillwick.Game/shop/store/IAPItem.h"

namespace Quorvel::Tillwick {

using enum ChainClaimStateType;

void ChainClaimGemsState::OnActivate() {
    if (!_context.HasGems(Target->Card.GemPrice)) return Fail(ChainClaimResult::NotEnoughGems);
    ChangeState(Grant);
}

// Ads

void ChainClaimAdShowState::OnActivate() {
    if (!_rewardedEntry.EntryReady().Value() || !_connectivity.InternetConnectionAvailable().Value())
        return Fail(ChainClaimResult::Blocked);
    const auto& chain = Target->Progress;
    // Saved before the ad is requested, so the save already holds the claim while the ad runs.
    _writer.Persist(chain, ChainOfferIds::SaveClaimStart, [&] {
        chain->BeginClaim({.Kind = ChainClaimKind::Ad,
                           .Step = Target->Step,
                           .RewardId = OfferRewards::ToText(Target->Card.Reward)},
                          _time.NowUTC());
    });
    ChangeState(AdWait);
}

void ChainClaimAdWaitState::OnActivate() {
    constexpr double afterClosing = 5;
    constexpr double longest = 300;
    const auto isOurs = [](const AdResult& ad) { return ad.placement == AdPlacement::chainOffer; };
    const auto isOver = [](const auto&) { return true; };
    Subscriptions.Add(_reloadBlockers.Acquire("ChainOffer:claim"));
    Subscriptions.Add(_rewardedEntry.RewardEarned()
                          .First([](AdPlacement placement) { return placement == AdPlacement::chainOffer; })
                          .Subscribe([this](AdPlacement) { ChangeState(Grant); }));
    // Gives up at the first of three signs: a failed ad, 5 after closing, or 300 after the start.
    // The delay leaves room for a late reward: an ad closed at 20 reverts at 25 unless the reward
    // comes before.
    Subscriptions.Add(
        Kiln::Merge<bool>(_ads.AdFailed().Filter(isOurs).Map(isOver),
                          _ads.AdClosed()
                              .Filter(isOurs)
                              .SwitchMap([](const AdResult&) { return Kiln::Timer(afterClosing); })
                              .Map(isOver),
                          Kiln::Timer(longest).Map(isOver))
            .First()
            .Subscribe([this](bool) { ChangeState(Revert); }));
    // Comes last, so that no answer is missed, even one sent during this call.
    _rewardedEntry.RequestReward(AdPlacement::chainOffer);
}

// Money

void ChainClaimIapStartState::OnActivate() {
    const auto& chain = Target->Progress;
    const auto& bundleId = Target->Card.IapBundleId;
    const auto row = ChainOfferGameContext::FindRow(bundleId);
    if (!row) return Fail(ChainClaimResult::StoreNotReady);
    _writer.Persist(chain, ChainOfferIds::SaveClaimStart, [&] {
        chain->BeginClaim({.Kind = ChainClaimKind::Iap,
                           .Step = Target->Step,
                           .IapBundleId = bundleId,
                           .StoreSku = row->StoreProductId},
                          _time.NowUTC());
    });
    ChangeState(IapWait);
}

// If the store refuses at once, it has already told the player why.
void ChainClaimIapWaitState::OnActivate() {
    // A restored claim only goes on waiting for its payment; a second purchase must not begin.
    if (Target->Restored) return;
    Subscriptions.Add(_reloadBlockers.Acquire("ChainOffer:claim"));
    _context.StartPurchase(Target->Card);
    // StartPurchase can move the claim on before it returns, so only a state that is still active
    // counts as refused.
    if (IsActive() && !_context.IsPurchaseInFlight(Target->Card.IapBundleId))
        Fail(ChainClaimResult::StoreNotReady, Revert);
}

// The end

void ChainClaimGrantState::OnActivate() {
    const bool isForAd = Target->Card.Acquisition == ChainAcquisition::Ad;
    Target->Result =
        _writer.Grant(Target->Progress, Target->Step, isForAd ? IncomeType::Ad : IncomeType::ChainOffer);
    if (Target->Result != ChainClaimOutcome::Failed) return ChangeState(Done);
    // An ad claim was saved by ChainClaimAdShowState and must be undone; a gems claim gets here
    // without a saved one.
    Fail(ChainClaimResult::Blocked, isForAd ? Revert : Failed);
}

void ChainClaimAdvanceState::OnActivate() {
    // CompletedRow must be set: TryAdvanceLive fills it before it enters this state.
    Target->Result =
        _writer.AdvanceIap(Target->Progress, Target->Step, *Target->CompletedRow, Target->TransactionId);
    ChangeState(Done);
}

void ChainClaimRevertState::OnActivate() {
    _writer.Revert(Target->Progress);
    Target->Result = ChainClaimOutcome::Reverted;
    ChangeState(Done);
}

void ChainClaimFailedState::OnActivate() {
    Target->Result = ChainClaimOutcome::Failed;
    ChangeState(Done);
}

} // namespace Quorvel::Tillwick
