/*
 * Works out the odds that a watched ad brings a shoebox, and how much of them research adds, from
 * the player's progress, location and owned chance.
 */
#include "Tillwick.Game/cards/shoeboxes/ShoeboxAdDrop.h"

#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>

namespace Quorvel::Tillwick {

ShoeboxAdDrop ShoeboxAdDrop::Evaluate(int mostPlotsUnlocked, bool isMainLocation, float durableChance,
                                      float baseChance, float techTreeBonus) {
    if (mostPlotsUnlocked < MinimumPlotsForDrop || !isMainLocation) return {};
    const float base = std::max(durableChance, baseChance);
    // The total is capped at 1 and the bonus cut to what still fits: a base of 0.9 and a bonus of
    // 0.25 give 1 and about 0.1. With a base above 1 the bonus is 0, not negative.
    if (base + techTreeBonus > 1) return {true, 1, std::max(0.0F, std::min(techTreeBonus, 1 - base))};
    return {true, base + techTreeBonus, techTreeBonus};
}

ShoeboxAdDrop ShoeboxAdDrop::ForCurrentPlayer(const GameService& game, const TechTreeMultipliers& research) {
    return Evaluate(game.Player.MostPlotsUnlocked.Value(), game.IsMainLocation(),
                    game.Player.DurableShoeboxFromAdChance, game.settings.GachaBoxOnAdWatchedChance,
                    research.AddToShoeBoxFromAdsChance.Value().ToFloat());
}

} // namespace Quorvel::Tillwick
