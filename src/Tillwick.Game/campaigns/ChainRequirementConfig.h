#pragma once

#include <optional>
#include <string>
#include <vector>

namespace Kiln {
class Json;
template <class T> class JsonTable;
} // namespace Kiln

namespace Quorvel::Tillwick {

// Limits an offer to players whose level lies in a range.
//
//     {"requirement": "player_level", "operator": "InRange", "min_value": 8}
struct ChainRequirementConfig {
    std::string Requirement;
    std::string Operator;
    std::optional<int> MinValue;
    std::optional<int> MaxValue; // no upper limit if missing

    static const Kiln::JsonTable<ChainRequirementConfig>& JsonFields();

    // Whether this game supports the row.
    bool IsSupported() const;
    bool Contains(int playerLevel) const;

    // Returns what is wrong with a campaign's rows as they were sent, if anything. Null means no rows.
    static std::optional<std::string> FindRequirementViolation(const Kiln::Json* rows);
    // Whether a player of this level meets all requirements. True if there are none.
    static bool AreMet(const std::vector<ChainRequirementConfig>& rows, int playerLevel);
};

} // namespace Quorvel::Tillwick
