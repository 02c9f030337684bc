#pragma once

#include "Tillwick.Core/ui/SlerpManager.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;
class RewardService;
class Weather;
class XPCollectionService;

// Lets experience fly to the level's star from the plot that brought it. The tutorial's experience comes from
// the first plot.
class ExperienceFlight : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

    void SlerpXPToHUDFromPlot(const std::string& crop);
    void SlerpXPToHUDFromFarmPlotPosition(int position);

private:
    Kiln::Need<GameService> _game{*this};
    Kiln::Need<const RewardService> _rewards{*this};
    Kiln::Need<const XPCollectionService> _collection{*this};
    Kiln::Need<const Weather> _weather{*this};
    Kiln::Ref<SlerpManager> _expSlerp;
};

} // namespace Quorvel::Tillwick
