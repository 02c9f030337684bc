#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/farm/money/IncomeType.h"
#include "Tillwick.Game/farm/rewards/Reward.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class GameService;
class RewardService;

// The rewards of an offer, and their price in gems.
struct OfferSale {
    std::vector<Reward> Rewards;
    int GemPrice = 0;
    Tillwick::IncomeType IncomeType = Tillwick::IncomeType::Any;
    std::string OfferId;
    std::string Detail; // the campaign, or the step of a chain, for reports
};

// Grants what players buy or claim in offers.
class OfferSales {
public:
    OfferSales(GameService& game, RewardService& rewards) : _game(game), _rewards(rewards) {}

    // Call this inside the save that also updates the offer. If it fails, it refunds the gems and returns
    // false.
    bool Deliver(const OfferSale& sale);
    // Callers of Deliver publish each reward here, once it is saved.
    const Kiln::Subject<Reward> Delivered;

private:
    GameService& _game;
    RewardService& _rewards;
};

} // namespace Quorvel::Tillwick
