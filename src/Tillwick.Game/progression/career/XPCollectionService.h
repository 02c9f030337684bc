#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;
class RewardService;

// Sometimes pays experience when the player collects a crop, once that feature is open.
class XPCollectionService : public Kiln::IInitializable {
public:
    XPCollectionService(GameService& game, RewardService& rewards) : _game(game), _rewards(rewards) {}
    void Initialize() override;

    const Kiln::Subject<std::string> FarmPlotXPCollected; // the crop that brought experience

private:
    void GiveReward();
    double CalculateXPAmount() const;

    GameService& _game;
    RewardService& _rewards;
};

} // namespace Quorvel::Tillwick
