/*
 * Reads the research nodes from a table into a dictionary keyed by node ID. ReadNodes goes through
 * the rows and hands each to ReadNode, which uses ParseModifier and SplitIds for the cells that
 * pack several values. The factory runs all this for the container with a fixed table name.
 */
#include "Tillwick.Game/progression/research/TechTreeNodeConfig.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/NumberText.h"
#include "Kiln/base/Text.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

namespace Quorvel::Tillwick {

namespace {

std::vector<std::string> SplitIds(const std::string& cell) {
    auto ids = Kiln::Split(cell, ',');
    // Trims each ID, so "a, b" gives "a" and "b". With the space left in, TechTreeRunner wouldn't
    // find the node and would raise an error.
    for (auto& id : ids)
        id = std::string(Kiln::Trim(id));
    return ids;
}

std::shared_ptr<const TechTreeNodeConfig> ReadNode(const TSVRow& row) {
    using namespace TSVExtracting;
    const auto text = toError<std::string>();
    const auto number = toError<std::int32_t>();
    // Columns are read by position, so their order in the table must match the indexes 0 to 6.
    return std::make_shared<TechTreeNodeConfig>(
        TechTreeNodeConfig{.ID = asString(row, 0, text),
                           .LocKey = asString(row, 1, text),
                           .Modifier = asCustom(row, 2, TechTreeNodeConfigParser::ParseModifier,
                                                toError<TechTreeNodeModifier>()),
                           .MaxUpgrades = asInt(row, 3, number),
                           .UpgradeCost = asInt(row, 4, number),
                           .ConnectedNodes = asCustom(row, 5, SplitIds, toError<std::vector<std::string>>()),
                           .AlwaysUnlocked = asBool(row, 6, toError<bool>())});
}

TechTreeNodeConfigs ReadNodes(const TSVTable& rows) {
    TechTreeNodeConfigs nodes;
    for (const auto& node : TSVExtracting::ReadRows(rows, ReadNode)) {
        // Checked before Set, so a repeated ID stops the loading instead of two rows competing for
        // one key.
        if (nodes.Find(node->ID)) throw Kiln::KeyError("The research node " + node->ID + " appears twice.");
        nodes.Set(node->ID, node);
    }
    return nodes;
}

} // namespace

TechTreeNodeConfigs TechTreeNodeConfigParser::ParseNodeConfigs(const std::string& table) {
    return TSVParser::parser().ParseResource<TechTreeNodeConfigs>(table, ReadNodes);
}

TechTreeNodeModifier TechTreeNodeConfigParser::ParseModifier(const std::string& cell) {
    // Splits at the capital X, so no type name may contain one. The small x in
    // AddToShoeBoxFromAdsChance does no harm.
    const auto parts = Kiln::Split(cell, 'X');
    if (parts.size() < 2) throw Kiln::FormatError("\"" + cell + "\" isn't a modifier.");
    // A missing or blank third part gives the parameter 0, so "SunProfitMultiplierX0.1" is
    // complete without one.
    const bool hasParameter = parts.size() > 2 && !Kiln::Trim(parts[2]).empty();
    return {Kiln::ParseEnum<TechTreeModifierType>(parts[0]), BigDouble::Parse(parts[1]),
            hasParameter ? Kiln::Parse<std::int32_t>(parts[2]) : 0};
}

std::shared_ptr<TechTreeNodeConfigs> TechTreeNodeConfigsFactory::Create() const {
    return std::make_shared<TechTreeNodeConfigs>(
        TechTreeNodeConfigParser::ParseNodeConfigs("tech_tree_nodes"));
}

} // namespace Quorvel::Tillwick
