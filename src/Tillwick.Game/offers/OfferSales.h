#pragma once

#include "Kiln/streams/Stream.h"
#include "Tillwick.Game/farm/money/IncomeType.h"
#include "Tillwick.Game/farm/rewards/Reward.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class GameService;
class RewardService;

// What an offer gives, and what for.
struct OfferSale {
    std::vector<Reward> Rewards;
    int GemPrice = 0;
    Tillwick::IncomeType IncomeType = Tillwick::IncomeType::Any;
    std::string OfferId;
    std::string Detail; // which one of the offer, for reports
};

// Gives players what they get out of offers.
class OfferSales {
public:
    OfferSales(GameService& game, RewardService& rewards) : _game(game), _rewards(rewards) {}

    // To be called in the save that also marks the offer. Answers false when something can't be given: then
    // the gems are back.
    bool Deliver(const OfferSale& sale) const;
    // Whatever the player has got is told here, once it is saved.
    const Kiln::Subject<Reward> Delivered;

private:
    GameService& _game;
    RewardService& _rewards;
};

} // namespace Quorvel::Tillwick
