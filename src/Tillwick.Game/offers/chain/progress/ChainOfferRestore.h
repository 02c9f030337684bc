#pragma once

#include "Tillwick.Game/offers/chain/progress/ChainOfferProgress.h"

namespace Quorvel::Tillwick {

class CampaignProgressStore;
class ChainProgressWriter;

// Finds the chain of the save with which a farm goes on.
namespace ChainOfferRestore {

std::vector<ChainOfferProgress::Pointer> ChainRecords(CampaignProgressStore& store);
// The running one, or null. Of several it is the one that ends first.
ChainOfferProgress::Pointer RestoreActiveInstance(CampaignProgressStore& store);
// Ends the others that run. Answers the chain to go on with: without a running one it is one whose end nobody
// has heard of.
ChainOfferProgress::Pointer SettleRestore(CampaignProgressStore& store,
                                          const ChainOfferProgress::Pointer& restored,
                                          const ChainProgressWriter& writer);

} // namespace ChainOfferRestore

} // namespace Quorvel::Tillwick
