/*
 * Parses the rows that limit an offer by level, finds fault with unusable ones and compares the
 * rest with a player. FindRequirementViolation works on the JSON as sent and should come first,
 * because AreMet looks at the bounds alone and ignores Requirement and Operator.
 */
#include "Tillwick.Game/campaigns/ChainRequirementConfig.h"

#include "Kiln/base/Format.h"
#include "Kiln/json/JsonTable.h"
#include "Tillwick.Game/save/SaveStringSafety.h"

#include <algorithm>

namespace Quorvel::Tillwick {

using Kiln::Format;
using Kiln::Json;

const Kiln::JsonTable<ChainRequirementConfig>& ChainRequirementConfig::JsonFields() {
    using Row = ChainRequirementConfig;
    // min_value is optional only for the parser. That way a row without it still parses, and
    // FindRowViolation can name the problem.
    static const auto table = Kiln::JsonTable<Row>()
                                  .Required("requirement", &Row::Requirement)
                                  .Required("operator", &Row::Operator)
                                  .Optional("min_value", &Row::MinValue)
                                  .Optional("max_value", &Row::MaxValue);
    return table;
}

bool ChainRequirementConfig::IsSupported() const {
    // An empty optional is less than any number, so a missing MinValue fails here. A range from 8
    // to 8 is supported, one from 8 to 5 isn't.
    return Requirement == "player_level" && Operator == "InRange" && MinValue >= 1 &&
           (!MaxValue || MaxValue >= MinValue);
}

bool ChainRequirementConfig::Contains(int playerLevel) const {
    // Both ends belong to the range: with 8 and 12, level 12 passes and 13 doesn't. A missing
    // MinValue would let every level pass.
    return playerLevel >= MinValue && (!MaxValue || playerLevel <= MaxValue);
}

// Returns what is wrong with a row, if anything. Fractions are errors and aren't rounded.
static std::optional<std::string> FindRowViolation(const Json& row,
                                                   const ChainRequirementConfig& requirement) {
    // The parsed int can't show whether a fraction was sent, so the kind is read from the JSON.
    // Testing bound first ensures that the key is there to find.
    const auto isWhole = [&row](const char* key, const std::optional<int>& bound) {
        return bound && row.Find(key)->Is(Json::Kind::Integer);
    };
    if (!isWhole("min_value", requirement.MinValue)) return "min_value must be an integer";
    if (row.Has("max_value") && !isWhole("max_value", requirement.MaxValue))
        return "max_value must be an integer";
    const std::string unsafe(SaveStringSafety::UnsafeReason);
    // Unsafe texts are caught before the last message, which quotes both of them.
    if (SaveStringSafety::IsUnsafe(requirement.Requirement)) return "requirement " + unsafe;
    if (SaveStringSafety::IsUnsafe(requirement.Operator)) return "operator " + unsafe;
    if (requirement.IsSupported()) return std::nullopt;
    // MinValue has a value by now, or the first check would have returned. A row from 0 without a
    // maximum gives "player_level InRange [0, unbounded]".
    return Format("{0} {1} [{2}, {3}]", requirement.Requirement, requirement.Operator, *requirement.MinValue,
                  requirement.MaxValue ? std::to_string(*requirement.MaxValue) : "unbounded");
}

std::optional<std::string> ChainRequirementConfig::FindRequirementViolation(const Json* rows) {
    if (!rows || rows->Is(Json::Kind::Null)) return std::nullopt;
    const auto unsupported = [](const std::string& detail) {
        return "unsupported requirement (" + detail + ")";
    };
    if (!rows->Is(Json::Kind::Array))
        return unsupported(Format("requirements is {0}, expected an array", rows->KindName()));
    std::vector<ChainRequirementConfig> requirements;
    try {
        requirements = Kiln::FromJson<std::vector<ChainRequirementConfig>>(*rows);
    } catch (const Kiln::FormatError&) {
        // One bad item fails the conversion of the whole array, so this message has no index.
        return unsupported("every item must be an object with requirement and operator");
    }
    // Parsed rows keep the order of the items, so i fits both. The first bad row ends the search,
    // and "index 1" means the second row.
    for (std::size_t i = 0; i < requirements.size(); ++i)
        if (const auto problem = FindRowViolation(rows->Items()[i], requirements[i]))
            return unsupported(Format("index {0}: ", i) + *problem);
    return std::nullopt;
}

bool ChainRequirementConfig::AreMet(const std::vector<ChainRequirementConfig>& rows, int playerLevel) {
    // Several rows narrow each other: 5 to 20 together with 10 to 30 leaves 10 to 20.
    return std::ranges::all_of(rows, [playerLevel](const auto& row) { return row.Contains(playerLevel); });
}

} // namespace Quorvel::Tillwick
