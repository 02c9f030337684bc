#pragma once

#include "Tillwick.Game/farm/money/IncomeType.h"
#include "Tillwick.Game/offers/chain/progress/ChainOfferProgress.h"

#include <functional>

namespace Quorvel::Tillwick {

class CampaignProgressStore;
class ChainOfferAnalytics;
class ChainOfferGameContext;
class OfferSales;
struct IAPItem;

// How a claim has ended.
enum class ChainClaimOutcome {
    None, // the player had the card already
    Granted,
    Advanced, // paid for with money
    Reverted, // the card can be claimed again
    Failed,
};

// Changes chains and saves them. A card's price, its reward and its claim are always saved together.
class ChainProgressWriter {
public:
    ChainProgressWriter(CampaignProgressStore& store, ChainOfferGameContext& context, OfferSales& sales,
                        const ChainOfferAnalytics& analytics)
        : _store(store), _context(context), _sales(sales), _analytics(analytics) {}

    // Returns whether the change is on the disk.
    bool Persist(
        const ChainOfferProgress::Pointer& chain, const char* reason,
        const std::function<void()>& change = [] {});
    // Gives the card, and takes its gems if it costs any. If it can't be given, it costs nothing.
    ChainClaimOutcome Grant(const ChainOfferProgress::Pointer& chain, int step, IncomeType incomeType);
    // Marks a card that the store has delivered as claimed.
    ChainClaimOutcome AdvanceIap(const ChainOfferProgress::Pointer& chain, int step, const IAPItem& row,
                                 const std::string& transactionId);
    // Makes the card available again.
    void Revert(const ChainOfferProgress::Pointer& chain);

private:
    CampaignProgressStore& _store;
    ChainOfferGameContext& _context;
    OfferSales& _sales;
    const ChainOfferAnalytics& _analytics;
};

} // namespace Quorvel::Tillwick
