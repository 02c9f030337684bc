#pragma once

#include "Tillwick.Game/cards/UnlockPiece.h"

namespace Quorvel::Tillwick {

// Where a box came from: the player's stock, or the shop, for coins or for gems.
enum class ShoeboxOpeningType { Normal, Coin, Golden };

// Sent when a shoebox is opened, with the piece that was in it.
struct ShoeboxOpening {
    ShoeboxOpeningType Type = ShoeboxOpeningType::Normal;
    int UnopenedBefore = 0; // boxes in stock
    UnlockPiece Piece;
};

} // namespace Quorvel::Tillwick
