/*
 * Picks a card's bonus by its achieved level, so a locked card gives nothing.
 */
#include "Tillwick.Game/shop/CardBonus.h"

#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/shop/CardData.h"

namespace Quorvel::Tillwick {

int BonusPercentage(const CardData& card, const GameSettings& settings) {
    switch (card.AchievedLevel.Value()) {
    case CardLevel::Locked:
        return 0;
    case CardLevel::Bronze:
        return settings.PercentBonusForBronze;
    case CardLevel::Silver:
        return settings.PercentBonusForSilver;
    case CardLevel::Gold:
        return settings.PercentBonusForGold;
    case CardLevel::Platinum:
        // The first platinum level pays the base alone. With a base of 100 and 20 for each further
        // level, platinum level 3 gives 100 + 20 * 2 = 140.
        return settings.PercentBonusForPlatinum +
               settings.AdditionalBonusForPlantinum * (card.PlatinumLevels.Value() - 1);
    }
    return 0;
}

} // namespace Quorvel::Tillwick
