#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/shop/IDailyGifts.h"

namespace Quorvel::Tillwick {

class GameService;
class PurchaseThanks;
class RewardService;

// Gems for each day on which the player comes, as long as the subscription lasts. A new day begins at
// midnight UTC; days without a visit are not made up for.
class GemSubscriptionService : public IGemSubscriptionService, public Kiln::IInitializable {
public:
    GemSubscriptionService(GameService& game, RewardService& rewards, const PurchaseThanks& thanks)
        : _game(game), _rewards(rewards), _thanks(thanks) {}
    void Initialize() override;

    Kiln::Derived<std::int64_t> SecondsUntilNextClaim{0};
    // There are days left, today among them unless its gems are claimed.
    Kiln::Derived<bool> IsAvailable{false};
    Kiln::Stream<bool> CanBeClaimed() const override { return _canBeClaimed; }

    void Claim();

private:
    std::int64_t SecondsToWait() const;
    bool HasDaysLeft() const;

    GameService& _game;
    RewardService& _rewards;
    const PurchaseThanks& _thanks;
    Kiln::Derived<bool> _canBeClaimed{false};
};

} // namespace Quorvel::Tillwick
