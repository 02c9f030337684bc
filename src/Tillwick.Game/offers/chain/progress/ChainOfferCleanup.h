#pragma once

#include "Tillwick.Game/offers/chain/progress/ChainOfferProgress.h"

#include <map>

namespace Quorvel::Tillwick {

class CampaignProgressStore;
class ChainOfferGameContext;

// Gives up chains whose end was told. Only their campaigns' ids stay, so that none begins again. One that the
// player may still look at or pay for is kept until he is through.
class ChainOfferCleanup {
public:
    ChainOfferCleanup(CampaignProgressStore& store, const ChainOfferGameContext& context)
        : _store(store), _context(context) {}

    void Run(const ChainOfferProgress::Pointer& current);

private:
    bool IsPurchaseInFlight(const ChainOfferProgress& chain) const;

    CampaignProgressStore& _store;
    const ChainOfferGameContext& _context;
    std::map<std::string, std::string> _reasons; // for which each will go, by campaign
};

} // namespace Quorvel::Tillwick
