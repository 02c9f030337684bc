#pragma once

#include "Tillwick.Game/offers/chain/progress/ChainOfferProgress.h"

#include <functional>

namespace Quorvel::Tillwick {

class CampaignProgressStore;

// Finds the saved chain with which a farm continues.
namespace ChainOfferRestore {

std::vector<ChainOfferProgress::Pointer> ChainRecords(CampaignProgressStore& store);
// Returns the chain that may run now, or null. If there are several, the one that ends first runs, and the
// others wait.
ChainOfferProgress::Pointer RestoreActiveInstance(CampaignProgressStore& store,
                                                  const std::function<bool(ChainOfferProgress&)>& mayRun);
// Returns the restored chain, or else one whose end hasn't been reported yet, or null.
ChainOfferProgress::Pointer SettleRestore(CampaignProgressStore& store,
                                          const ChainOfferProgress::Pointer& restored);

} // namespace ChainOfferRestore

} // namespace Quorvel::Tillwick
