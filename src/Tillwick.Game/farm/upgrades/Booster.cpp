/*
 * Splits a table cell at the capital X into type and multiplier, so a type's name must not contain
 * that letter; the currency comes from the caller.
 */
#include "Tillwick.Game/farm/upgrades/Booster.h"

#include "Kiln/base/Text.h"
#include "Tillwick.Core/data/ToEnum.h"
#include "Tillwick.Game/config/TSVExtracting.h"

namespace Quorvel::Tillwick {

Booster Booster::parseBooster(std::string_view text, BoosterCurrency currency) {
    const auto parts = Kiln::Split(text, 'X');
    return {.BoosterType = RXExt::ToEnumOr(parts.front(), Tillwick::BoosterType::profit),
            .Multiplier = TSVExtracting::asFloat(parts, 1, TSVExtracting::toError<float>()),
            .Currency = currency};
}

} // namespace Quorvel::Tillwick
