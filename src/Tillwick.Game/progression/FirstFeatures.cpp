#include "Tillwick.Game/progression/FirstFeatures.h"

#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

void FirstFeatures::Initialize() {
    if (_game.Player.Features->Planting.Value()) return;
    _game.Farm->Add(_game.Plots.UnlockedPlots.Count()
                        .First([](std::size_t count) { return count > 0; })
                        .Subscribe([this](std::size_t) {
                            for (const char* feature : {"planting", "earnings_per_second"})
                                _rewards.GiveReward({RewardType::unlock, 1, feature}, IncomeType::Tutorial);
                        }));
}

} // namespace Quorvel::Tillwick
