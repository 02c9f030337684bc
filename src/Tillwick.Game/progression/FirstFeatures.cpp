/*
 * Gives the player basic features as rewards once enough plots are unlocked. What is already open
 * is checked only once, in Initialize; Market alone decides for both seeds and market.
 */
#include "Tillwick.Game/progression/FirstFeatures.h"

#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

void FirstFeatures::Initialize() {
    const auto& features = *_game.Player.Features;
    if (!features.Planting.Value()) OpenWithPlot(1, {"planting", "earnings_per_second"});
    if (!features.Market.Value()) OpenWithPlot(5, {"seeds", "market"});
}

void FirstFeatures::OpenWithPlot(std::size_t plots, std::vector<std::string> features) {
    // Takes the first count that reaches the number, so the rewards are given once, even if the
    // count jumps from 4 to 6.
    _game.Farm->Add(_game.Plots.UnlockedPlots.Count()
                        .First([plots](std::size_t count) { return count >= plots; })
                        .Subscribe([this, features = std::move(features)](std::size_t) {
                            for (const auto& feature : features)
                                _rewards.GiveReward({RewardType::unlock, 1, feature}, IncomeType::Tutorial);
                        }));
}

} // namespace Quorvel::Tillwick
