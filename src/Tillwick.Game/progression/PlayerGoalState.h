#pragma once

#include "Kiln/json/JSONObject.h"
#include "Kiln/streams/Collection.h"
#include "Tillwick.Core/BigDouble.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

// How far the player has come with one goal.
class PlayerGoalBaseState {
public:
    PlayerGoalBaseState(std::string id, BigDouble startAmount, BigDouble targetAmount, std::string cropName);
    virtual ~PlayerGoalBaseState() = default;
    PlayerGoalBaseState(const PlayerGoalBaseState&) = delete;
    PlayerGoalBaseState& operator=(const PlayerGoalBaseState&) = delete;

    void ProgressCurrentAmount(BigDouble increment);

    const std::string id; // of its row
    Kiln::Property<BigDouble> CurrentAmount;
    const BigDouble TargetAmount;
    const std::string CropName; // for goals about one crop
    const Kiln::ReadOnlyProperty<bool> Completed;
};

// The state of one of the daily goals.
class PlayerGoalState : public PlayerGoalBaseState {
public:
    PlayerGoalState(std::string id, BigDouble currentAmount, BigDouble targetAmount, float cooldown,
                    bool claimedOrSkipped, bool goalSeen, std::int64_t createdTimeStamp,
                    std::string cropName);

    Kiln::Property<float> CooldownTimer; // seconds until the next goal comes
    bool ClaimedOrSkipped;
    bool GoalSeen;
    std::int64_t CreatedTimeStamp; // ticks
};

// The states of the daily goals as the save has them.
class PlayerGoals {
public:
    using States = Kiln::Dictionary<std::int32_t, std::shared_ptr<PlayerGoalState>>; // by slot

    static Kiln::JSONObject ToJSON(const States& states);
    // A slot that is no number, or is there twice, raises an error.
    static States JSONToPlayerGoalStates(const Kiln::JSONObject& json);
    static std::shared_ptr<PlayerGoalState> JSONToPlayerGoalState(const Kiln::JSONObject& json);
};

} // namespace Quorvel::Tillwick
