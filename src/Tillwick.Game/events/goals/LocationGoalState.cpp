#include "Tillwick.Game/events/goals/LocationGoalState.h"

#include "Tillwick.Core/data/JSONExtracting.h"

namespace Quorvel::Tillwick {

using Kiln::JsonObject;

JsonObject LocationGoalState::ToJSON() const {
    JsonObject json(JsonObject::Type::OBJECT);
    json.AddField("Id", id);
    json.AddField("TargetAmount", TargetAmount.ToString());
    json.AddField("CurrentAmount", CurrentAmount.Value().ToString());
    json.AddField("CropName", CropName);
    json.AddField("Seen", Seen.Value());
    return json;
}

JsonObject LocationGoalState::ToJSONArray(const List& states) {
    JsonObject list(JsonObject::Type::ARRAY);
    for (const auto& state : states)
        list.Add(state->ToJSON());
    return list;
}

std::shared_ptr<LocationGoalState> LocationGoalState::JSONToLocationGoalState(const JsonObject& json) {
    using namespace JSONExtracting;
    const auto zero = [] { return BigDouble::ZERO; };
    const auto empty = [] { return ""; };
    return std::make_shared<LocationGoalState>(
        asString(json, "Id", empty), asBigDouble(json, "CurrentAmount", zero),
        asBigDouble(json, "TargetAmount", zero), asString(json, "CropName", empty),
        asBool(json, "Seen", [] { return false; }));
}

LocationGoalState::List LocationGoalState::JSONToGoalStates(const JsonObject& json) {
    List states;
    for (const auto& item : json.Items())
        states.push_back(JSONToLocationGoalState(item));
    return states;
}

} // namespace Quorvel::Tillwick
