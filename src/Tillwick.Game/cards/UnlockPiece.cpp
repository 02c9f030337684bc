/*
 * Records a piece together with a copy of the card's state, which later tells whether the piece
 * was new.
 */
#include "Tillwick.Game/cards/UnlockPiece.h"

#include "Tillwick.Game/cards/CardData.h"

#include <algorithm>

namespace Quorvel::Tillwick {

// Call this before the piece is added to the card. Otherwise PreviouslyUnlocked would contain it,
// and IsDuplicate would be true for a new piece.
UnlockPiece UnlockPiece::For(const CardData& card, int position) {
    return {.IngredientName = card.IngredientName,
            .Position = position,
            .PreviousLevel = card.CardLevels.Value(),
            .PreviouslyUnlocked = card.UnlockedPieces.Items(),
            .PreviousPlatinumLevel = card.PlatinumLevels.Value()};
}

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
