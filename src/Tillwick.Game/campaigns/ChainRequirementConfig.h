#pragma once

#include <optional>
#include <string>
#include <vector>

namespace Kiln {
class Json;
template <class T> class JsonTable;
} // namespace Kiln

namespace Quorvel::Tillwick {

// Whom an offer is for: players whose level lies in a range.
//
//     {"requirement": "player_level", "operator": "InRange", "min_value": 8}
struct ChainRequirementConfig {
    std::string Requirement;
    std::string Operator;
    std::optional<int> MinValue;
    std::optional<int> MaxValue; // without one there is no end

    static const Kiln::JsonTable<ChainRequirementConfig>& JsonFields();

    // Whether this game understands it.
    bool IsSupported() const;
    bool Contains(int playerLevel) const;

    // What is wrong with the rows as a campaign was sent with them, if anything. Null means that there are
    // none.
    static std::optional<std::string> FindRequirementViolation(const Kiln::Json* rows);
    // Whether the player meets them all; without any, everybody does.
    static bool AreMet(const std::vector<ChainRequirementConfig>& rows, int playerLevel);
};

} // namespace Quorvel::Tillwick
