#pragma once

#include "Kiln/base/DateTime.h"
#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/shop/IDailyGifts.h"

namespace Quorvel::Tillwick {

class GameService;
class PurchaseThanks;
class RewardService;

// Lets the player claim gems once a day while the subscription lasts. A new day begins at the player's
// midnight, and missed days are lost.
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
    // Returns the date of the next claim: today, or the day after the last claim if that is later.
    Kiln::DateTime NextDay() const;
    std::int64_t SecondsToWait() const;
    bool HasDaysLeft() const;

    GameService& _game;
    RewardService& _rewards;
    const PurchaseThanks& _thanks;
    Kiln::Derived<bool> _canBeClaimed{false};
};

} // namespace Quorvel::Tillwick
