#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Kiln {
template <class T> class JsonTable;
} // namespace Kiln

namespace Quorvel::Tillwick {

class PlayerData;

// Whom a coupon is for.
//
//     {"type": "days_since_first_session", "op": ">=", "values": [2]}
//
// Only "in" looks at more than the first value.
struct OfferRequirement {
    std::string Type;
    std::string Operator;
    std::vector<std::int32_t> Values;

    static const Kiln::JsonTable<OfferRequirement>& JsonFields();

    // Whether this game understands it.
    bool IsSupported() const;
    bool IsMetBy(const PlayerData& player) const;
};

} // namespace Quorvel::Tillwick
