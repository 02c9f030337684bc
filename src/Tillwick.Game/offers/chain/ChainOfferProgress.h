#pragma once

#include "Tillwick.Game/campaigns/progress/ICampaignProgressCodec.h"
#include "Tillwick.Game/offers/chain/ChainCard.h"

namespace Quorvel::Tillwick {

// What holds a card that the player doesn't have yet.
enum class ChainClaimKind { Ad, Iap };

// How far the player is with a chain.
class ChainOfferProgress : public CampaignProgress {
public:
    using CampaignProgress::CampaignProgress;

    std::string FrameworkId() const override;
    bool IsTerminal() const override { return CurrentStep >= CardCount; }
    std::optional<std::string> TryFindInvariantBreach() const override;

    // The player has got the current card.
    void GrantStep();

    std::string OfferId;
    int CardCount = 0;
    int CurrentStep = 0; // the card to get next; all before it are the player's
    std::optional<ChainClaimKind> PendingClaim;
    // The product with which the player has begun to pay for the current card. Its payment may come when
    // nobody waits for it any more.
    std::string LastIapAttempt;
    Kiln::DateTime LastIapAttemptUtc;
    bool IsSeen = false; // the player has had a look at it

    // Not saved: they come with the campaign.
    std::vector<ChainCard> Cards;
};

// The save says more of a chain than this record holds, as other versions of the game read it too.
class ChainOfferProgressCodec : public ICampaignProgressCodec {
public:
    std::string FrameworkId() const override;
    std::shared_ptr<CampaignProgress> FromJSON(const std::string& campaignId, Kiln::DateTime startUtc,
                                               Kiln::DateTime endUtc, const Kiln::Json* payload) override;
    Kiln::Json ToJSON(const CampaignProgress& progress) override;
};

} // namespace Quorvel::Tillwick
