#pragma once

#include "Tillwick.Game/offers/chain/progress/ChainOfferProgress.h"

namespace Quorvel::Tillwick {

class CampaignProgressStore;
class ChainOfferAnalytics;
class ChainOfferProcessState;
class ChainProgressWriter;

// Begins chains. A chain that can't be saved doesn't begin, or a player might get it twice. It is tried again
// after a while.
class ChainOfferCreation {
public:
    ChainOfferCreation(CampaignProgressStore& store, ChainProgressWriter& writer,
                       const ChainOfferAnalytics& analytics, ChainOfferProcessState& process)
        : _store(store), _writer(writer), _analytics(analytics), _process(process) {}

    // Returns the new chain, or null.
    ChainOfferProgress::Pointer TryCreate(const Campaign& campaign, Kiln::DateTime now);

private:
    CampaignProgressStore& _store;
    ChainProgressWriter& _writer;
    const ChainOfferAnalytics& _analytics;
    ChainOfferProcessState& _process;
};

} // namespace Quorvel::Tillwick
