/*
 * Applies the rules by which a chain is built from its campaign, claimed card by card and ended.
 * An ad or a payment is noted by BeginClaim, and GrantStep later records the card, clears the
 * matching claim and moves CurrentStep on, which may complete the chain. While the chain is
 * active, a pending claim has to be for CurrentStep. A chain read from a save has no cards until
 * AttachCards supplies them.
 */
#include "Tillwick.Game/offers/chain/progress/ChainOfferProgress.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Format.h"
#include "Kiln/base/Random.h"
#include "Tillwick.Game/offers/chain/ChainOfferIds.h"
#include "Tillwick.Game/offers/chain/campaigns/ChainOfferConfig.h"
#include "Tillwick.Game/offers/chain/campaigns/ChainOfferContentValidator.h"
#include "Tillwick.Game/save/SaveStringSafety.h"

#include <algorithm>

namespace Quorvel::Tillwick {

// Creation

static ChainAcquisition ToAcquisition(ConfigCurrencyType currency) {
    switch (currency) {
    case ConfigCurrencyType::FREE:
        return ChainAcquisition::Free;
    case ConfigCurrencyType::GEMS:
        return ChainAcquisition::Gems;
    case ConfigCurrencyType::IAP:
        return ChainAcquisition::Iap;
    case ConfigCurrencyType::AD:
        return ChainAcquisition::Ad;
    default:
        throw Kiln::ArgumentError("[ChainOffer] unsupported chain currency.");
    }
}

// An amount in another currency isn't a price in gems.
static ChainCard CardOf(const ChainStepConfig& step) {
    const bool isForGems = step.Currency.Currency == ConfigCurrencyType::GEMS;
    return {.Acquisition = ToAcquisition(step.Currency.Currency),
            .Reward = Reward::parseReward(step.Reward().RewardId),
            .GemPrice = isForGems ? static_cast<int>(step.Currency.Amount.value_or(0)) : 0,
            .IapBundleId = step.Currency.IapId};
}

ChainOfferProgress::Pointer ChainOfferProgress::Create(const Campaign& campaign) {
    const auto chain =
        std::make_shared<ChainOfferProgress>(campaign.CampaignId, campaign.StartTimeUtc, campaign.EndTimeUtc);
    chain->ChainInstanceId = Kiln::NewGuid();
    chain->OfferId = campaign.As<ChainOfferConfig>().OfferId;
    chain->Cards = CardsOf(campaign);
    // CardCount is saved but the cards aren't, so a restored chain still knows how many it had.
    chain->CardCount = static_cast<int>(chain->Cards.size());
    return chain;
}

std::vector<ChainCard> ChainOfferProgress::CardsOf(const Campaign& campaign) {
    std::vector<ChainCard> cards;
    std::ranges::transform(campaign.As<ChainOfferConfig>().Steps, std::back_inserter(cards), CardOf);
    return cards;
}

bool ChainOfferProgress::AttachCards(std::vector<ChainCard> cards) {
    // Cards are attached once, to an active chain, and only in the saved number. With a CardCount
    // of 5, a list of 6 is refused and the chain stays without cards.
    if (IsTerminal() || !Cards.empty() || std::ssize(cards) != CardCount) return false;
    Cards = std::move(cards);
    return true;
}

// State

std::string ChainOfferProgress::FrameworkId() const { return ChainOfferIds::FrameworkId; }

std::optional<std::string> ChainOfferProgress::TryFindInvariantBreach() const {
    constexpr int least = ChainOfferContentValidator::MinCards;
    constexpr int most = ChainOfferContentValidator::MaxCards;
    const auto isOutside = [this](int step) { return step < 0 || step >= CardCount; };
    if (!IsTerminal()) {
        if (CardCount < least || CardCount > most)
            return Kiln::Format("cardCount {0} outside [{1}, {2}]", CardCount, least, most);
        // Having no cards at all is no breach, because a restored chain waits for AttachCards.
        if (!Cards.empty() && !HasCards())
            return Kiln::Format("{0} cards for cardCount {1}", Cards.size(), CardCount);
        if (isOutside(CurrentStep))
            return Kiln::Format("currentStep {0} outside [0, {1})", CurrentStep, CardCount);
    }
    // Granted steps are checked even after the chain has ended, unlike the count and the current
    // step.
    const auto wrong = std::ranges::find_if(GrantedSteps, isOutside);
    if (wrong != GrantedSteps.end())
        return Kiln::Format("granted step {0} outside [0, {1})", *wrong, CardCount);
    if (!IsTerminal() && PendingClaim && PendingClaim->Step != CurrentStep)
        return Kiln::Format("pendingClaim step {0} differs from currentStep {1}", PendingClaim->Step,
                            CurrentStep);
    return std::nullopt;
}

bool ChainOfferProgress::IsEndReported() const {
    // Each way of ending has its own flag, so a completed chain isn't reported just because
    // ExpiryReported is set.
    return LifecycleState == ChainLifecycleState::Completed ? CompletionReported
                                                            : IsTerminal() && ExpiryReported;
}

bool ChainOfferProgress::IsExpiryDue(Kiln::DateTime now) const {
    // The end itself already counts as over. A pending payment, unlike an ad, doesn't delay
    // expiry.
    return !IsTerminal() && now >= EndUtc && !(PendingClaim && PendingClaim->Kind == ChainClaimKind::Ad);
}

// Lifecycle

void ChainOfferProgress::Require(bool isRight, const std::string& problem) const {
    if (!isRight) throw Kiln::InvalidOperationError("[ChainOffer] " + OfferId + ": " + problem + ".");
}

void ChainOfferProgress::BeginClaim(const ChainPendingClaim& claim, Kiln::DateTime now) {
    Require(!IsTerminal(), "a " + Kiln::EnumText(LifecycleState) + " chain takes no claim");
    // The message is built even when the check passes, so the claim's step may be read only if
    // there is a claim.
    Require(!PendingClaim,
            Kiln::Format("the step {0} claim is still in flight", PendingClaim ? PendingClaim->Step : 0));
    Require(claim.Step == CurrentStep,
            Kiln::Format("claim step {0} differs from currentStep {1}", claim.Step, CurrentStep));
    PendingClaim = claim;
    // Only payments leave an attempt behind. ClearClaim doesn't touch it, so it outlasts the
    // claim.
    if (claim.Kind != ChainClaimKind::Iap) return;
    LastIapAttempt = {claim.Step, claim.IapBundleId, now};
    IapAttemptedThisSession = true;
}

void ChainOfferProgress::GrantStep(int step) {
    if (step < 0 || step >= CardCount)
        throw Kiln::ArgumentError(
            Kiln::Format("[ChainOffer] {0}: step {1} is outside its {2} cards.", OfferId, step, CardCount));
    // A step that was granted before changes nothing, so the same grant may arrive twice. An
    // expired chain still takes a grant.
    if (!GrantedSteps.insert(step).second) return;
    if (PendingClaim && PendingClaim->Step == step) ClearClaim();
    AdvancePastGrantedSteps();
}

void ChainOfferProgress::AdvancePastGrantedSteps() {
    // Steps may be granted out of order, so several can be passed at once. With 5 cards, steps 0
    // and 2 granted and CurrentStep at 1, granting step 1 moves it to 3. It never goes beyond 4.
    while (CurrentStep < CardCount - 1 && IsGranted(CurrentStep))
        ++CurrentStep;
    // The set holds no duplicates and GrantStep admits only valid steps, so equal sizes mean that
    // all cards are claimed. An expired chain stays expired even then.
    if (!IsTerminal() && std::ssize(GrantedSteps) == CardCount)
        LifecycleState = ChainLifecycleState::Completed;
}

void ChainOfferProgress::RecordMatchedTransaction(const std::string& transactionId) {
    // An empty or unsafe id leaves the last recorded one in place.
    if (!transactionId.empty() && !SaveStringSafety::IsUnsafe(transactionId))
        LastMatchedTransactionId = transactionId;
}

void ChainOfferProgress::Expire() {
    // A completed chain stays completed when its time runs out.
    if (!IsTerminal()) LifecycleState = ChainLifecycleState::Expired;
}

} // namespace Quorvel::Tillwick
