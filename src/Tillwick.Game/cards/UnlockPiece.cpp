#include "Tillwick.Game/cards/UnlockPiece.h"

#include "Kiln/base/EnumText.h"

#include <algorithm>

namespace Quorvel::Tillwick {

bool UnlockPiece::IsDuplicate() const {
    return std::ranges::find(PreviouslyUnlocked, Position) != PreviouslyUnlocked.end();
}

Kiln::Dictionary<std::string, std::string> UnlockPiece::asDictionary() const {
    Kiln::Dictionary<std::string, std::string> parameters;
    parameters.Set("IngredientName", IngredientName);
    parameters.Set("PreviousLevel", Kiln::EnumText(PreviousLevel));
    parameters.Set("PreviousPlatinumLevel", std::to_string(PreviousPlatinumLevel));
    parameters.Set("FromSeasonalGift", FromSeasonalGift ? "True" : "False");
    parameters.Set("Position", std::to_string(Position));
    return parameters;
}

} // namespace Quorvel::Tillwick
