#pragma once

#include "Tillwick.Game/offers/chain/progress/ChainOfferProgress.h"

#include <functional>

namespace Quorvel::Tillwick {

class CampaignProgressStore;

// Finds the saved chain with which a farm continues.
namespace ChainOfferRestore {

std::vector<ChainOfferProgress::Pointer> ChainRecords(CampaignProgressStore& store);
// Returns the chain that runs, or null. Of several, the one that ends first: the others wait their turn,
// because a payment may belong to them.
ChainOfferProgress::Pointer RestoreActiveInstance(CampaignProgressStore& store,
                                                  const std::function<bool(ChainOfferProgress&)>& mayRun);
// Returns the restored chain, or else one whose end hasn't been reported yet, or null.
ChainOfferProgress::Pointer SettleRestore(CampaignProgressStore& store,
                                          const ChainOfferProgress::Pointer& restored);

} // namespace ChainOfferRestore

} // namespace Quorvel::Tillwick
