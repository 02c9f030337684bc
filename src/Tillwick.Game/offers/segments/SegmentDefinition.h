#pragma once

#include <optional>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// The payments that a player has made so far. Prices are in cents.
struct PlayerMonetizationSnapshot {
    int Purchases = 0;
    int TotalSpent = 0;
    int DaysSinceFirstSession = 0;
    int DaysSinceLastPurchase = 0;
    int AverageSpent = 0;
    // Whether the player has purchases from before they were recorded: only their number is known.
    bool IsMigratedPayerMissingMetadata = false;
};

// A group of players who get the same offers. A player fits if all of their numbers lie within the bounds.
struct SegmentDefinition {
    struct Bounds {
        std::optional<int> Min;
        std::optional<int> Max;
        bool Within(int value) const { return (!Min || value >= *Min) && (!Max || value <= *Max); }
    };

    int SortOrder = 0;
    std::string Name;
    Bounds Purchases;
    Bounds TotalSpent;
    Bounds DaysSinceFirstSession;
    Bounds DaysSinceLastPurchase;
    Bounds AvgSpent;

    bool Matches(const PlayerMonetizationSnapshot& player) const;
    // Returns all segments, in the order in which they are tried.
    static std::vector<SegmentDefinition> ParseSegments();
};

} // namespace Quorvel::Tillwick
