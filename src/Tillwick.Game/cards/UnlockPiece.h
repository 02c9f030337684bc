#pragma once

#include "Tillwick.Analytics/EventParameters.h"
#include "Tillwick.Game/cards/CardLevel.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class CardData;

// A piece of a crop's card that the player gets, with the state of the card just before.
struct UnlockPiece {
    bool DontRefreshCropImage = false;
    // Whether the piece comes from the seasonal gift box.
    bool FromSeasonalGift = false;
    std::string IngredientName;
    int Position = 0;
    CardLevel PreviousLevel = CardLevel::Locked;
    std::vector<int> PreviouslyUnlocked;
    int PreviousPlatinumLevel = 0;
    // Whether the piece is given without the sequence of an opened box.
    bool SkipAnimation = false;

    // Creates a piece for the card as it is now.
    static UnlockPiece For(const CardData& card, int position);

    // Whether the card already had this piece.
    bool IsDuplicate() const;

    // For analytics.
    EventParameters asDictionary() const;
};

} // namespace Quorvel::Tillwick
