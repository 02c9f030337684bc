#include "Tillwick.Game/campaigns/ChainRequirementConfig.h"

#include "Kiln/base/Format.h"
#include "Kiln/json/JsonTable.h"

#include <algorithm>

namespace Quorvel::Tillwick {

const Kiln::JsonTable<ChainRequirementConfig>& ChainRequirementConfig::JsonFields() {
    using Row = ChainRequirementConfig;
    static const auto table = Kiln::JsonTable<Row>()
                                  .Required("requirement", &Row::Requirement)
                                  .Required("operator", &Row::Operator)
                                  .Field("min_value", &Row::MinValue)
                                  .Field("max_value", &Row::MaxValue);
    return table;
}

bool ChainRequirementConfig::IsSupported() const {
    return Requirement == "player_level" && Operator == "InRange" && MinValue >= 1 &&
           (!MaxValue || MaxValue >= MinValue);
}

bool ChainRequirementConfig::Contains(int playerLevel) const {
    return playerLevel >= MinValue && (!MaxValue || playerLevel <= MaxValue);
}

std::optional<std::string>
ChainRequirementConfig::FindProblem(const std::vector<ChainRequirementConfig>& rows) {
    const auto bad = std::ranges::find_if_not(rows, &ChainRequirementConfig::IsSupported);
    if (bad == rows.end()) return std::nullopt;
    const auto text = [](std::optional<int> value, const char* none) {
        return value ? std::to_string(*value) : none;
    };
    return Kiln::Format("unsupported requirement (index {0}: {1} {2} [{3}, {4}])", bad - rows.begin(),
                        bad->Requirement, bad->Operator, text(bad->MinValue, "missing"),
                        text(bad->MaxValue, "unbounded"));
}

bool ChainRequirementConfig::AreMet(const std::vector<ChainRequirementConfig>& rows, int playerLevel) {
    return std::ranges::all_of(rows, [playerLevel](const auto& row) { return row.Contains(playerLevel); });
}

} // namespace Quorvel::Tillwick
