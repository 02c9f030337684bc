/*
 * Maps a card's level to a bonus percentage from the settings, and derives a profit factor that
 * follows the card's changes.
 */
#include "Tillwick.Game/cards/CardBonus.h"

#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/config/GameSettings.h"

namespace Quorvel::Tillwick {

std::int64_t BonusPercentage(CardLevel achieved, int platinumLevels, const GameSettings& settings) {
    switch (achieved) {
    case CardLevel::Locked:
        return 0;
    case CardLevel::Bronze:
        return settings.PercentBonusForBronze;
    case CardLevel::Silver:
        return settings.PercentBonusForSilver;
    case CardLevel::Gold:
        return settings.PercentBonusForGold;
    case CardLevel::Platinum:
        // The first platinum level earns only the base bonus, so 3 levels add the extra twice. The
        // cast makes the product 64-bit, so it can't overflow an int.
        return settings.PercentBonusForPlatinum +
               static_cast<std::int64_t>(settings.AdditionalBonusForPlantinum) * (platinumLevels - 1);
    }
    return 0;
}

// The stream refers to the settings, so they must outlive it.
Kiln::Stream<std::int64_t> ProfitFactor(const CardData& card, const GameSettings& settings) {
    return Kiln::CombineLatest(card.AchievedLevel, card.PlatinumLevels,
                               [&settings](CardLevel achieved, int platinumLevels) {
                                   // Integer division drops the rest: 250 percent gives 250 / 100
                                   // + 1 = 3, and 99 percent gives 1.
                                   return BonusPercentage(achieved, platinumLevels, settings) / 100 + 1;
                               });
}

} // namespace Quorvel::Tillwick
