#pragma once

#include "Tillwick.Game/offers/chain/progress/ChainOfferProgress.h"

#include <functional>

namespace Quorvel::Tillwick {

class CampaignProgressStore;

// Finds the chain of the save with which a farm goes on.
namespace ChainOfferRestore {

std::vector<ChainOfferProgress::Pointer> ChainRecords(CampaignProgressStore& store);
// The one that runs, or null. Of several that may, it is the one that ends first: the others have their turn
// after it, as something in them may be paid for.
ChainOfferProgress::Pointer RestoreActiveInstance(CampaignProgressStore& store,
                                                  const std::function<bool(ChainOfferProgress&)>& mayRun);
// The chain to go on with: without a running one it is one whose end nobody has heard of.
ChainOfferProgress::Pointer SettleRestore(CampaignProgressStore& store,
                                          const ChainOfferProgress::Pointer& restored);

} // namespace ChainOfferRestore

} // namespace Quorvel::Tillwick
