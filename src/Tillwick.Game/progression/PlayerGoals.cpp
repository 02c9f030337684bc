/*
 * Turns the daily goals into JSON for the save and back. ToJSON writes one object per slot under
 * the slot's number as text, and JSONToPlayerGoalStates reads each member back through
 * JSONToPlayerGoalState. The field names are the contract between the two directions, so a name
 * changed on one side must be changed on the other.
 */
#include "Tillwick.Game/progression/PlayerGoals.h"

#include "Kiln/base/NumberText.h"
#include "Tillwick.Core/data/JSONExtracting.h"

namespace Quorvel::Tillwick {

Kiln::JSONObject PlayerGoals::ToJSON(const States& states) {
    Kiln::JSONObject slots(Kiln::JSONObject::Type::OBJECT);
    const auto count = static_cast<std::int32_t>(states.Size());
    for (std::int32_t slot = 1; slot <= count; ++slot) {
        const auto* found = states.Find(slot);
        if (!found) continue;
        // A slot in the dictionary must hold a state, since the pointer is dereferenced as it is.
        const PlayerGoalState& state = **found;
        Kiln::JSONObject entry(Kiln::JSONObject::Type::OBJECT);
        entry.AddField("id", state.id);
        // Both amounts are written as text and read back with asBigDouble.
        entry.AddField("TargetAmount", state.TargetAmount.ToString());
        entry.AddField("CurrentAmount", state.CurrentAmount.Value().ToString());
        entry.AddField("CooldownTimer", state.CooldownTimer.Value());
        entry.AddField("ClaimedOrSkipped", state.ClaimedOrSkipped);
        entry.AddField("GoalSeen", state.GoalSeen);
        entry.AddField("CreatedTimeStamp", state.CreatedTimeStamp);
        entry.AddField("CropName", state.CropName);
        slots.AddField(std::to_string(slot), std::move(entry));
    }
    return slots;
}

PlayerGoals::States PlayerGoals::JSONToPlayerGoalStates(const Kiln::JSONObject& json) {
    States states;
    for (const auto& [slotText, value] : json.Members()) {
        const auto slot = Kiln::Parse<std::int32_t>(slotText);
        // Checked before Set, so that a second entry cannot take the first one's place unnoticed.
        if (states.Find(slot)) throw Kiln::KeyError("The goal slot " + slotText + " is there twice.");
        states.Set(slot, JSONToPlayerGoalState(value));
    }
    return states;
}

std::shared_ptr<PlayerGoalState> PlayerGoals::JSONToPlayerGoalState(const Kiln::JSONObject& json) {
    using namespace JSONExtracting;
    const auto zero = [] { return BigDouble::ZERO; };
    const auto no = [] { return false; };
    const auto empty = [] { return ""; };
    // The constructor takes the current amount before the target, the reverse of the order in
    // ToJSON. Both are BigDouble, so a swap would still compile.
    return std::make_shared<PlayerGoalState>(
        asString(json, "id", empty), asBigDouble(json, "CurrentAmount", zero),
        asBigDouble(json, "TargetAmount", zero), asFloat(json, "CooldownTimer", [] { return 0; }),
        asBool(json, "ClaimedOrSkipped", no), asBool(json, "GoalSeen", no),
        asLong(json, "CreatedTimeStamp", [] { return 0; }), asString(json, "CropName", empty));
}

} // namespace Quorvel::Tillwick
