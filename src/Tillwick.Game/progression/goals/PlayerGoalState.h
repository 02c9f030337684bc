#pragma once

#include "Kiln/streams/Property.h"
#include "Tillwick.Core/numbers/BigDouble.h"

#include <cstdint>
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
    // For views: "3 / 10", and the same as a share. Neither goes beyond the target.
    Kiln::Stream<std::string> ProgressNumbers() const;
    Kiln::Stream<float> Progress() const;

    const std::string id; // of the goal's table row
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

} // namespace Quorvel::Tillwick
