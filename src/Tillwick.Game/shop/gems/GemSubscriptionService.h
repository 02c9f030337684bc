#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/shop/IDailyGifts.h"

namespace Quorvel::Tillwick {

class GameService;
class PurchaseThanks;
class RewardService;

// Lets the player claim gems once a day while the subscription lasts. A new day begins at midnight UTC, and
// missed days are lost.
class GemSubscriptionService : public IGemSubscriptionService, public Kiln::IInitializable {
public:
    GemSubscriptionService(GameService& game, RewardService& rewards, const PurchaseThanks& thanks)
        : _game(game), _rewards(rewards), _thanks(thanks) {}
    void Initialize() override;

    Kiln::Derived<std::int64_t> SecondsUntilNextClaim{0};
    // Whether there are gems left to claim, today or on a later day.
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
