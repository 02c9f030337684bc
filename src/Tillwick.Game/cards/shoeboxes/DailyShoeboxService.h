#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/shop/IDailyGifts.h"

namespace Quorvel::Tillwick {

class GameService;
class RewardService;

// Gives the player the shoeboxes that one of the pets finds every day.
class DailyShoeboxService : public IDailyShoeboxService, public Kiln::IInitializable {
public:
    DailyShoeboxService(GameService& game, RewardService& rewards) : _game(game), _rewards(rewards) {}
    void Initialize() override;

    Kiln::Stream<bool> OnDailyShoeboxGiven() const override { return _given; }

private:
    void GiveWhenDue();

    GameService& _game;
    RewardService& _rewards;
    const Kiln::Subject<bool> _given;
};

} // namespace Quorvel::Tillwick
