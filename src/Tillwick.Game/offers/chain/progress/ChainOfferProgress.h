#pragma once

#include "Tillwick.Game/campaigns/progress/CampaignProgress.h"
#include "Tillwick.Game/offers/chain/ChainCard.h"

#include <memory>
#include <set>
#include <vector>

namespace Quorvel::Tillwick {

struct Campaign;

enum class ChainLifecycleState { Active, Completed, Expired };

enum class ChainClaimKind { Ad, Iap };

// What holds the current card, which the player doesn't have yet.
struct ChainPendingClaim {
    ChainClaimKind Kind = ChainClaimKind::Ad;
    int Step = 0;
    std::string IapBundleId; // of a payment, as is the next one
    std::string StoreSku;
    std::string RewardId; // of an ad

    friend bool operator==(const ChainPendingClaim&, const ChainPendingClaim&) = default;
};

// The last payment that was begun. It may come when nobody waits for it any more.
struct ChainIapAttempt {
    int Step = 0;
    std::string IapBundleId;
    Kiln::DateTime AtUtc;

    friend bool operator==(const ChainIapAttempt&, const ChainIapAttempt&) = default;
};

// How far the player is with a chain. The record takes nothing that would break its order.
class ChainOfferProgress : public CampaignProgress {
public:
    using Pointer = std::shared_ptr<ChainOfferProgress>;
    using CampaignProgress::CampaignProgress;

    static Pointer Create(const Campaign& campaign);
    static std::vector<ChainCard> CardsOf(const Campaign& campaign);
    static bool IsLive(const Pointer& chain) { return chain && !chain->IsTerminal(); }

    std::string FrameworkId() const override;
    bool IsTerminal() const override { return LifecycleState != ChainLifecycleState::Active; }
    std::optional<std::string> TryFindInvariantBreach() const override;

    bool HasCards() const { return std::ssize(Cards) == CardCount; }
    bool IsGranted(int step) const { return GrantedSteps.contains(step); }
    bool IsEndReported() const;
    // Whoever has begun in time to watch an ad still gets the card.
    bool IsExpiryDue(Kiln::DateTime now) const;

    void BeginClaim(const ChainPendingClaim& claim, Kiln::DateTime now);
    void ClearClaim() { PendingClaim.reset(); }
    // The player has got that card. With the last one the chain is complete.
    void GrantStep(int step);
    void RecordMatchedTransaction(const std::string& transactionId);
    void Expire();
    // Answers whether they fit. The campaign may have been changed since the chain began.
    bool AttachCards(std::vector<ChainCard> cards);

    std::string ChainInstanceId;
    std::string OfferId;
    int CardCount = 0;
    ChainLifecycleState LifecycleState = ChainLifecycleState::Active;
    int CurrentStep = 0; // the card to get next; the last one stays the current one
    std::set<int> GrantedSteps;
    std::optional<ChainPendingClaim> PendingClaim;
    std::optional<ChainIapAttempt> LastIapAttempt;
    std::string LastMatchedTransactionId;
    bool CompletionReported = false;
    bool ExpiryReported = false;
    bool ReopenPending = false;       // something has taken the place of its popup
    std::string AutoOpenSessionToken; // of the run of the game in which it was last open

    // Not saved. The cards come with the campaign.
    std::vector<ChainCard> Cards;
    bool IapAttemptedThisSession = false;

private:
    void Require(bool isRight, const std::string& problem) const;
    void AdvancePastGrantedSteps();
};

} // namespace Quorvel::Tillwick
