#pragma once

#include "Tillwick.Game/farm/rewards/Reward.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// What a day of the calendar brings.
struct DailyRewardItem {
    std::string ImgPrefab; // its picture; the crop's where pieces of a card are given
    Tillwick::Reward Reward;
};

// What the calendar gives: the rewards of its days, and the crops whose cards belong to them in each month.
struct DailyRewards {
    static constexpr int MAX_STEPS = 24; // days with a reward

    std::vector<DailyRewardItem> Items;
    // By month: the crops of its crop days in order, and last the new crop that no shoebox holds, or "none".
    std::vector<std::vector<std::string>> CropRewardData;
    std::vector<std::string> MonthlyRewardCrops; // these new crops alone

    // A table that lacks days, months or crops is an error.
    static DailyRewards Read();

    // A day in that month. Its reward names the crop that gets it.
    DailyRewardItem Of(int day, int month) const;
    // The first month from that one on that brings the crop as its new one; 0 if none does.
    int NextMonthOf(const std::string& newCrop, int month) const;
};

} // namespace Quorvel::Tillwick
