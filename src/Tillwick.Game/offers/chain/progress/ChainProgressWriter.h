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
    Reverted, // it can be had again
    Failed,
};

// Changes chains and saves them. What a card costs, what it brings and that it was got reach the disk
// together.
class ChainProgressWriter {
public:
    ChainProgressWriter(CampaignProgressStore& store, const ChainOfferGameContext& context,
                        const OfferSales& sales, const ChainOfferAnalytics& analytics)
        : _store(store), _context(context), _sales(sales), _analytics(analytics) {}

    // Answers whether the change stands on the disk.
    bool Persist(
        const ChainOfferProgress::Pointer& chain, const char* reason,
        const std::function<void()>& change = [] {}) const;
    // Gives the card for its gems or for nothing. If it can't be given, it costs nothing.
    ChainClaimOutcome Grant(const ChainOfferProgress::Pointer& chain, int step, IncomeType incomeType) const;
    // The store has delivered what was paid for.
    ChainClaimOutcome AdvanceIap(const ChainOfferProgress::Pointer& chain, int step, const IAPItem& row,
                                 const std::string& transactionId) const;
    // The card can be had again.
    void Revert(const ChainOfferProgress::Pointer& chain) const;

private:
    CampaignProgressStore& _store;
    const ChainOfferGameContext& _context;
    const OfferSales& _sales;
    const ChainOfferAnalytics& _analytics;
};

} // namespace Quorvel::Tillwick
