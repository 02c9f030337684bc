#pragma once

#include "Tillwick.Game/farm/rewards/Reward.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// The reward of one day of the calendar.
struct DailyRewardItem {
    std::string ImgPrefab; // the reward's picture; for pieces of a card, the crop's
    Tillwick::Reward Reward;
};

// The calendar's tables: the rewards of its days, and the crops of each month.
struct DailyRewards {
    static constexpr int MAX_STEPS = 24; // days with a reward

    std::vector<DailyRewardItem> Items;
    // For each month, the crops of its crop days in order. The last entry is extra: a new crop that replaces
    // the one before it, or "none".
    std::vector<std::vector<std::string>> CropRewardData;
    std::vector<std::string> MonthlyRewardCrops; // each month's new crop, or "none"

    // Raises an error if days, months or crops are missing.
    static DailyRewards Read();

    // The reward for a day in that month. For pieces of a card, it names the crop.
    DailyRewardItem Of(int day, int month) const;
    // The first month, from the given one on, that brings this new crop, or 0 if none does. Month 13 is
    // January.
    int NextMonthWith(const std::string& newCrop, int month) const;
};

} // namespace Quorvel::Tillwick
