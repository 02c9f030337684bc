#pragma once

#include "Kiln/json/Json.h"
#include "Kiln/streams/Collection.h"
#include "Tillwick.Core/player/AdPlacement.h"

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace Quorvel {

// One rewarded ad that was watched. Only those of the last 24 hours count, and only those are saved.
class AdHistory {
public:
    using Collection = Kiln::Collection<std::shared_ptr<AdHistory>>;

    AdHistory(std::int64_t time, AdPlacement placement) : time(time), placement(placement) {}

    std::int64_t time; // ticks of the game clock
    AdPlacement placement;

    // Writes the ads of the 24 hours before nowTicks.
    static Kiln::Json AdHistoryToJSON(const Collection& ads, std::int64_t nowTicks);
    static std::vector<std::shared_ptr<AdHistory>> JSONToAdHistories(const Kiln::Json& json);
    // Unknown names become AdPlacement::none.
    static AdPlacement ParsePlacement(std::string_view name);
    static std::int64_t OldestThatCounts(std::int64_t nowTicks);
};

} // namespace Quorvel
