#include "Tillwick.Game/cards/UnlockPiece.h"

#include <algorithm>

namespace Quorvel::Tillwick {

bool UnlockPiece::IsDuplicate() const {
    return std::ranges::find(PreviouslyUnlocked, Position) != PreviouslyUnlocked.end();
}

EventParameters UnlockPiece::asDictionary() const {
    return {{"IngredientName", IngredientName},
            {"PreviousLevel", PreviousLevel},
            {"PreviousPlatinumLevel", PreviousPlatinumLevel},
            {"FromSeasonalGift", FromSeasonalGift},
            {"Position", Position}};
}

} // namespace Quorvel::Tillwick
