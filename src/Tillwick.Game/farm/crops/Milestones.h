#pragma once

#include "Kiln/streams/Collection.h"
#include "Tillwick.Game/farm/upgrades/Booster.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// A booster that a plot gets when it reaches this number of stacks.
struct MilestoneLevel {
    int Level = 0;
    Tillwick::Booster Booster;

    friend bool operator==(const MilestoneLevel& a, const MilestoneLevel& b) = default;
};

// The milestones of one economy row, lowest first. Amounts are a plot's stacks.
class Milestones {
public:
    static constexpr const char* MILESTONES = "milestones";

    std::string Name;
    std::vector<MilestoneLevel> Levels;

    // All sets of the table, by name.
    static Kiln::Dictionary<std::string, Milestones> parse();
    static Kiln::Dictionary<std::string, Milestones> parse(const std::vector<std::vector<std::string>>& rows);

    float CurrentMilestoneProfitMultiplier(float amount) const;
    float CurrentMilestoneTimeMultiplier(float amount) const;
    // The next level to reach; the first one again when all are reached.
    const MilestoneLevel& NextMilestoneLevel(float amount) const;
    float NextMilestone(float amount) const { return static_cast<float>(NextMilestoneLevel(amount).Level); }
    // The last level reached, or 0.
    float PreviousMilestone(float amount) const;
    // The levels from previous up to, but not including, next.
    std::vector<MilestoneLevel> MilestonesBetween(float previous, float next) const;

private:
    float Product(BoosterType type, float amount) const;
};

} // namespace Quorvel::Tillwick
