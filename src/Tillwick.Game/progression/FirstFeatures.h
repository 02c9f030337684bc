#pragma once

#include "Tillwick.Game/farm/rewards/RewardService.h"

namespace Quorvel::Tillwick {

// Opens planting and the sum of earnings with the first plot, seeds and harvests with the fifth, as long as
// no tutorial does.
class FirstFeatures : public Kiln::IInitializable {
public:
    FirstFeatures(GameService& game, RewardService& rewards) : _game(game), _rewards(rewards) {}
    void Initialize() override;

private:
    void OpenWithPlot(std::size_t plots, std::vector<std::string> features);

    GameService& _game;
    RewardService& _rewards;
};

} // namespace Quorvel::Tillwick
