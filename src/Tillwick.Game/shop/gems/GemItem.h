#pragma once

#include "Tillwick.Analytics/EventParameters.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// What an item does as soon as it is bought.
enum class GemRewardType {
    profitX3,
    claimSeedsWithoutReset,
    addToTimeX4h,
    addToTimeX168h,
    addToTimeX24h,
    gachaBoxes,
    goldenGacha,
    upgradeSiloOneLevel,
    addToTimeX1h,
    addToTimeX12h,
    addToTimeX48h,
};

// The thing on the farm that an item turns golden for good.
enum class ObType { Doghouse, Tractor, Outhouse, Bird, Boat, Sickle, None };

// An item that is sold for gems: a row of the table "gems". Its picture is named after its ProductID.
struct GemItem {
    std::string ProductID;
    std::int32_t Price = 0;
    std::string Title;
    std::string RewardText;
    GemRewardType rewardType = GemRewardType::profitX3;
    ObType worldObject = ObType::None;
    std::string thankYouLocKey;

    static std::vector<GemItem> ParseGemItems();
    // Returns how many hours a time skip lets the farm grow, and 0 for other items.
    int TimeSkipHours() const;
    bool IsShoeboxGemReward() const;
    // For analytics.
    EventParameters asDictionary() const;
};

} // namespace Quorvel::Tillwick
