/*
 * Turns a shoebox event into the named parameters for analytics, under its field names.
 */
#include "Tillwick.Game/cards/shoeboxes/BoxGained.h"

namespace Quorvel::Tillwick {

EventParameters BoxGained::asDictionary() const {
    return {
        {"BoxAmount", BoxAmount}, {"BoxType", BoxType}, {"GainType", GainType}, {"GainDetail", GainDetail}};
}

} // namespace Quorvel::Tillwick
