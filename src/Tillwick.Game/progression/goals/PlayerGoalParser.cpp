/*
 * Turns table rows into goal data and keeps the damage of a bad entry small. A goal's text goes
 * through ParseGoal to ParseText, which splits it and hands the parameters to a reader for its
 * kind; if that throws, the row stays, with NOT_IMPLEMENTED as its goal. ReadGoal and
 * ReadLocationGoal build one row each and make its id from the table's own text, so editing that
 * text changes the id. The public methods choose the table and decide whether a fault reaches the
 * caller.
 */
#include "Tillwick.Game/progression/goals/PlayerGoalParser.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/NumberText.h"
#include "Kiln/base/Text.h"
#include "Tillwick.Game/config/EventParser.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"

#include <optional>

namespace Quorvel::Tillwick {

namespace {

using GoalPointer = std::shared_ptr<const PlayerGoal>;

std::string Text(const TSVRow& row, int column) {
    return TSVExtracting::asString(row, column, TSVExtracting::toError<std::string>());
}
int Number(const TSVRow& row, int column) {
    return TSVExtracting::asInt(row, column, TSVExtracting::toError<int>());
}

// Returns the values of all parameters that contain the key, in order.
std::vector<std::string> ValuesOf(std::string_view parameters, std::string_view key) {
    // For placement=a|placement=b both values are kept; a piece without = gives an empty text.
    std::vector<std::string> values;
    for (const auto& piece : Kiln::Split(parameters, '|')) {
        if (piece.find(key) == std::string::npos) continue;
        const auto parts = Kiln::Split(piece, '=');
        values.push_back(parts.size() > 1 ? parts[1] : "");
    }
    return values;
}

template <class E> E EnumOf(std::string_view parameters, std::string_view key, E orDefault) {
    const auto values = ValuesOf(parameters, key);
    return values.empty() ? orDefault : Kiln::ParseEnum<E>(values.front());
}

std::int32_t MaximumOf(std::string_view parameters) {
    const auto values = ValuesOf(parameters, "max");
    return values.empty() ? 0 : Kiln::Parse<std::int32_t>(values.front());
}

// The upper end is never drawn, so it must be above the lower one.
void SetRange(RangeGoal& goal, std::string_view parameters) {
    // An amount of 5 with max=10 draws from 5 to 9. With no max, MaximumOf gives 0 and the upper
    // end becomes 6, so the target is 5.
    goal.MinTarget = goal.Amount.ToInt();
    goal.MaxTarget = std::max(MaximumOf(parameters), goal.MinTarget + 1);
}

// Readers for the kinds of goals with parameters

GoalPointer ParseCurrencyGoal(BigDouble amount, std::string_view parameters) {
    auto goal = std::make_shared<CurrencyGoal>(PlayerGoalType::currency, amount);
    goal->Action = EnumOf(parameters, "action", CurrencyActionType::Gain);
    goal->Currency = EnumOf(parameters, "type", CurrencyType::Any);
    goal->Source = EnumOf(parameters, "source", IncomeType::Any);
    return goal;
}

GoalPointer ParseWatchAdGoal(BigDouble amount, std::string_view parameters) {
    auto goal = std::make_shared<WatchAdGoal>(PlayerGoalType::watchAd, amount);
    for (const auto& value : ValuesOf(parameters, "placement"))
        goal->Placements.push_back(Kiln::ParseEnum<AdPlacement>(value));
    // Without a placement the goal accepts every ad; an empty list would match none in
    // CountedWatchAdRewards.
    if (goal->Placements.empty()) goal->Placements.push_back(AdPlacement::any);
    return goal;
}

GoalPointer ParsePlantGoal(BigDouble amount, std::string_view parameters) {
    auto goal = std::make_shared<PlantGoal>(PlayerGoalType::plant, amount);
    SetRange(*goal, parameters);
    return goal;
}

GoalPointer ParseUpgradeGoal(BigDouble amount, std::string_view parameters) {
    auto goal = std::make_shared<UpgradeGoal>(PlayerGoalType::upgrade, amount);
    goal->UpgradeCurrency = EnumOf(parameters, "type", CurrencyType::Any);
    SetRange(*goal, parameters);
    return goal;
}

GoalPointer ParseObjectClickGoal(BigDouble amount, std::string_view parameters) {
    auto goal = std::make_shared<ObjectClickGoal>(PlayerGoalType::objectClick, amount);
    goal->ClickTarget = EnumOf(parameters, "type", ClickTarget::Outhouse);
    goal->MinTarget = amount.ToInt();
    goal->MaxTarget = MaximumOf(parameters);
    return goal;
}

GoalPointer ParseUnlockSpecificPlot(BigDouble amount, const std::optional<std::string>& parameters) {
    // The optional tells a missing parameter from a given one. The whole parameter is the
    // position, without a key: unlockSpecificPlotX1X12 gives amount 1 and plot 12.
    if (!parameters) throw Kiln::FormatError("unlockSpecificPlot needs a farm position.");
    auto goal = std::make_shared<UnlockSpecificPlotGoal>(PlayerGoalType::unlockSpecificPlot, amount);
    goal->Plot = Kiln::Parse<std::int32_t>(*parameters);
    return goal;
}

GoalPointer ParseText(std::string_view text) {
    // For currencyX0.5Xaction=MultiplyGain|type=Coin the parts are currency, 0.5 and the
    // parameters, which set Action to MultiplyGain and Currency to Coin, and leave Source at Any.
    // Parts after the third are ignored, so a capital X inside the parameters cuts them short.
    const auto parts = Kiln::Split(text, 'X');
    const auto type = Kiln::ParseEnum<PlayerGoalType>(parts[0]);
    if (parts.size() < 2) throw Kiln::FormatError("The goal has no amount.");
    const auto amount = BigDouble::Parse(parts[1]);
    std::optional<std::string> parameters;
    // A blank third part counts as no parameters: unlockSpecificPlot then refuses the goal, and
    // the other readers fall back to their defaults.
    if (parts.size() > 2 && !Kiln::Trim(parts[2]).empty()) parameters = parts[2];
    const std::string given = parameters.value_or("");

    switch (type) {
    case PlayerGoalType::currency:
        return ParseCurrencyGoal(amount, given);
    case PlayerGoalType::watchAd:
        return ParseWatchAdGoal(amount, given);
    case PlayerGoalType::plant:
        return ParsePlantGoal(amount, given);
    case PlayerGoalType::upgrade:
        return ParseUpgradeGoal(amount, given);
    case PlayerGoalType::objectClick:
        return ParseObjectClickGoal(amount, given);
    case PlayerGoalType::unlockSpecificPlot:
        return ParseUnlockSpecificPlot(amount, parameters);
    case PlayerGoalType::prestige:
    case PlayerGoalType::levelUp:
    case PlayerGoalType::unlockPlot:
    case PlayerGoalType::chooseCrop:
    case PlayerGoalType::completeAllEventGoals:
    case PlayerGoalType::participateInEvent:
        return std::make_shared<PlayerGoal>(type, amount);
    // Kinds such as gift and skip are in the enum but have no reader, so a table may still name
    // them.
    default:
        return PlayerGoal::NOT_IMPLEMENTED;
    }
}

std::shared_ptr<PlayerGoalData> ReadGoal(const TSVRow& row) {
    auto data = std::make_shared<PlayerGoalData>();
    const auto goal = Text(row, 0);
    data->Goal = PlayerGoalParser::ParseGoal(goal);
    data->Slot = Number(row, 1);
    // The slot is part of the id because the same goal may stand in more than one slot: plantX5 in
    // slot 2 becomes plantX5_slot2.
    data->id = goal + "_slot" + std::to_string(data->Slot);
    data->DescLocKey = Text(row, 2);
    data->Weight = Number(row, 3);
    data->IntroLevel = Number(row, 4);
    data->ImagePrefabName = Text(row, 5);
    return data;
}

Reward ReadReward(const std::string& text) {
    // A bad reward costs only the reward; the row and the rest of the table are still read.
    try {
        return Reward::parseReward(text);
    } catch (const std::exception&) {
        return Reward::NOT_IMPLEMENTED;
    }
}

std::shared_ptr<LocationGoalData> ReadLocationGoal(const TSVRow& row) {
    auto data = std::make_shared<LocationGoalData>();
    const auto goal = Text(row, 0);
    const auto reward = Text(row, 2);
    data->id = goal + reward;
    data->Goal = PlayerGoalParser::ParseGoal(goal);
    data->Name = Text(row, 1);
    data->Reward = ReadReward(reward);
    data->Type = TSVExtracting::asEnum<LocationGoalType>(row, 3, TSVExtracting::toError<LocationGoalType>());
    return data;
}

} // namespace

const GoalPointer PlayerGoal::NOT_IMPLEMENTED =
    std::make_shared<PlayerGoal>(PlayerGoalType::none, BigDouble::ZERO);

PlayerGoalParser::GoalList PlayerGoalParser::ParseGoalList(const std::string& table) {
    return TSVParser::parser().ParseResource<GoalList>(
        table, [](const TSVTable& rows) { return TSVExtracting::ReadRows(rows, ReadGoal); });
}

PlayerGoalParser::Goals PlayerGoalParser::ParseGoals(const std::string& table) {
    Goals goals;
    for (const auto& goal : ParseGoalList(table)) {
        // A repeated id means the same goal text in the same slot, and stops the whole table from
        // loading.
        if (goals.Find(goal->id))
            throw Kiln::KeyError("The goal " + goal->id + " is in " + table + " twice.");
        goals.Set(goal->id, goal);
    }
    return goals;
}

PlayerGoalParser::LocationGoals PlayerGoalParser::ParseLocationGoals(const std::string& location) {
    return TSVParser::parser().ParseEventResource<LocationGoals>(location, "goals", [](const TSVTable& rows) {
        return TSVExtracting::ReadRows(rows, ReadLocationGoal);
    });
}

void PlayerGoalParser::ExpectLocationGoals(const std::string& location) {
    const auto& tables = TSVParser::parser();
    const std::string own = TSVParser::LocationizedPath(location, "goals");
    // Tested first so that a missing table raises an error that names it. The parse below is run
    // only for the errors it raises, and its result is dropped.
    if (!tables.HasResource(own) && !tables.HasResource("goals"))
        throw Kiln::KeyError("There is no table " + own + ".tsv.");
    ParseLocationGoals(location);
}

bool PlayerGoalParser::HasEventGoals(const std::string& eventId) {
    try {
        // The guard stays in force until the try block ends, so it covers both the event lookup
        // and the parse.
        const auto tolerance = TSVParser::parser().TolerateFaults();
        ExpectLocationGoals(EventParser::PastEvent(eventId, {})->Type);
        return true;
    } catch (const Kiln::Error&) {
        return false;
    }
}

GoalPointer PlayerGoalParser::ParseGoal(std::string_view text) {
    // Catches std::exception rather than only Kiln's errors, so that whatever a reader throws
    // costs one goal and not the table.
    try {
        return ParseText(text);
    } catch (const std::exception&) {
        return PlayerGoal::NOT_IMPLEMENTED;
    }
}

} // namespace Quorvel::Tillwick
