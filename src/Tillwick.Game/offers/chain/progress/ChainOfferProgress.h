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

// The ad or payment that the current card is waiting for.
struct ChainPendingClaim {
    ChainClaimKind Kind = ChainClaimKind::Ad;
    int Step = 0;
    std::string IapBundleId; // for payments, like the next field
    std::string StoreSku;
    std::string RewardId; // for ads

    friend bool operator==(const ChainPendingClaim&, const ChainPendingClaim&) = default;
};

// The last payment that was begun. It may arrive when no claim waits for it any more.
struct ChainIapAttempt {
    int Step = 0;
    std::string IapBundleId;
    Kiln::DateTime AtUtc;

    friend bool operator==(const ChainIapAttempt&, const ChainIapAttempt&) = default;
};

// The player's progress in a chain. A claim out of order raises an error.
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
    // Whether the chain's time is over. False while an ad for a card is running, because a player who began
    // it in time still gets the card.
    bool IsExpiryDue(Kiln::DateTime now) const;

    void BeginClaim(const ChainPendingClaim& claim, Kiln::DateTime now);
    void ClearClaim() { PendingClaim.reset(); }
    // Marks the card as claimed. The chain is complete when all cards are.
    void GrantStep(int step);
    void RecordMatchedTransaction(const std::string& transactionId);
    void Expire();
    // Returns false if the chain can't use the cards, for example because the campaign has changed their
    // number.
    bool AttachCards(std::vector<ChainCard> cards);

    std::string ChainInstanceId;
    std::string OfferId;
    int CardCount = 0;
    ChainLifecycleState LifecycleState = ChainLifecycleState::Active;
    int CurrentStep = 0; // the card to claim next; stays at the last one
    std::set<int> GrantedSteps;
    std::optional<ChainPendingClaim> PendingClaim;
    std::optional<ChainIapAttempt> LastIapAttempt;
    std::string LastMatchedTransactionId;
    bool CompletionReported = false;
    bool ExpiryReported = false;
    bool ReopenPending = false;       // the popup is to open once other menus are closed
    std::string AutoOpenSessionToken; // the last run of the game in which the popup opened

    // Not saved. The cards come with the campaign.
    std::vector<ChainCard> Cards;
    bool IapAttemptedThisSession = false;

private:
    void Require(bool isRight, const std::string& problem) const;
    void AdvancePastGrantedSteps();
};

} // namespace Quorvel::Tillwick
