#pragma once

#include "Tillwick.Game/offers/chain/progress/ChainOfferProgress.h"

#include <map>

namespace Quorvel::Tillwick {

class CampaignProgressStore;
class ChainOfferGameContext;

// Retires chains whose end was reported. The save keeps their campaigns' ids, so that none begins again. A
// chain stays while its popup is open or the player is paying for it.
class ChainOfferCleanup {
public:
    ChainOfferCleanup(CampaignProgressStore& store, ChainOfferGameContext& context)
        : _store(store), _context(context) {}

    void Run(const ChainOfferProgress::Pointer& current);

private:
    bool IsPurchaseInFlight(const ChainOfferProgress& chain) const;

    CampaignProgressStore& _store;
    ChainOfferGameContext& _context;
    std::map<std::string, std::string> _reasons; // why each chain will be retired, by campaign
};

} // namespace Quorvel::Tillwick
