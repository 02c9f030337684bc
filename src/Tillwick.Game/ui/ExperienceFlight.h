/*
 * Declares a component that sends experience towards the HUD, with the starting plot given either
 * by a crop's text or by a position number.
 */
#pragma once

#include "Tillwick.Core/ui/SlerpManager.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;
class PlotManager;
class RewardService;
class Weather;
class XPCollectionService;

// Lets experience fly to the level's star from the plot that brought it.
class ExperienceFlight : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(GameService& game, const RewardService& rewards, const XPCollectionService& collection,
              const Weather& weather);
    static constexpr auto Injection = &ExperienceFlight::Init;
    void OnStart() override;

    void SlerpXPToHUDFromPlot(const std::string& crop);
    void SlerpXPToHUDFromFarmPlotPosition(int position);

private:
    // These four are borrowed, not owned, and null at first. Only the game can be changed through
    // its pointer; the others are for reading.
    GameService* _game = nullptr;
    const RewardService* _rewards = nullptr;
    const XPCollectionService* _collection = nullptr;
    const Weather* _weather = nullptr;
    Kiln::Ref<SlerpManager> _expSlerp;
};

} // namespace Quorvel::Tillwick
