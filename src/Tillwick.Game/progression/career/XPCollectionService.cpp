/*
 * Gives collected crops a chance to pay experience on the main location. Once the harvest feature
 * is open, each collecting swipe is drawn against a chance from the settings; a hit announces the
 * crop and then pays an amount that grows with the player's level.
 */
#include "Tillwick.Game/progression/career/XPCollectionService.h"

#include "Kiln/base/Random.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

namespace Quorvel::Tillwick {

void XPCollectionService::Initialize() {
    if (!_game.IsMainLocation()) return;
    // The draw is made anew for each crop; a chance of 0.2 pays about one in five.
    const auto brings = [chance = _game.settings.ExperienceOnCollectSwipeChance](const std::string&) {
        return Kiln::Random::Shared().NextDouble() < chance;
    };
    // Swipes made before the feature opens are not counted.
    _game.Farm->Add(_game.Player.Features->XpHarvest.First(RXExt::IsTrue)
                        .SwitchMap([collected = _game.Plots.CollectSwipes](bool) { return collected; })
                        .Filter(brings)
                        .Subscribe([this](const std::string& crop) {
                            FarmPlotXPCollected.Publish(crop);
                            GiveReward();
                        }));
}

void XPCollectionService::GiveReward() {
    _rewards.GiveReward({RewardType::addToExp, CalculateXPAmount()}, IncomeType::Plot);
}

// Level 3 gives 0.5 and level 12 gives 2, so experience can be fractional.
double XPCollectionService::CalculateXPAmount() const { return _game.Player.Level.Value() / 6.0; }

} // namespace Quorvel::Tillwick
