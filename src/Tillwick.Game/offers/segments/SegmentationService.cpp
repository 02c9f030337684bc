/*
 * Works out the player's segment from their payment history and keeps it in CurrentSegment. A
 * change of the purchase count or the session number starts ComputeSegment, which builds a
 * snapshot, tries the loaded definitions and falls back on a default from the settings. The other
 * numbers are read without being watched, so they must be up to date before the purchase count
 * changes.
 */
#include "Tillwick.Game/offers/segments/SegmentationService.h"

#include "Kiln/base/DateTime.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/offers/segments/SegmentEvaluator.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>
#include <numeric>
#include <ranges>

namespace Quorvel::Tillwick {

// Without the table, every player belongs to one of the two default segments in the settings.
static std::vector<SegmentDefinition> LoadSegmentDefinitions() {
    constexpr const char* whatFollows = "; reporting the default segment until the config loads.";
    try {
        auto segments = SegmentDefinition::ParseSegments();
        if (segments.empty())
            Debug::LogWarningFormat("[Seg] SegmentationService: segments.txt parsed 0 valid rows{0}",
                                    whatFollows);
        return segments;
    } catch (const std::exception& error) {
        // A table that can't be read must not stop the service from being created, so the error
        // ends here as an empty list.
        Debug::LogWarningFormat("[Seg] SegmentationService: segments.txt failed to load ({0}){1}",
                                error.what(), whatFollows);
        return {};
    }
}

SegmentationService::SegmentationService(const PlayerData& player, const GameSettings& settings,
                                         const ITimeService& time)
    : _player(player), _settings(settings), _time(time), _segments(LoadSegmentDefinitions()),
      CurrentSegment(Kiln::CombineLatest(player.PurchasesMade, player.SessionNumber, [this](int, int) {
                         return ComputeSegment();
                     }).ToProperty()) {}

std::string SegmentationService::ComputeSegment() const {
    const auto player = BuildSnapshot();
    // Skips the table, because without a recorded time and prices the snapshot's days and sums
    // would say nothing true about this payer.
    if (player.IsMigratedPayerMissingMetadata) return _settings.MonetizationDefaultSegmentPayer;
    if (const auto found = SegmentEvaluator::TryEvaluate(player, _segments)) return *found;
    const auto& segment = player.Purchases == 0 ? _settings.MonetizationDefaultSegmentNonPayer
                                                : _settings.MonetizationDefaultSegmentPayer;
    // An empty table has already been reported at loading, so only a gap between the definitions
    // is logged here.
    if (!_segments.empty())
        Debug::LogWarningFormat("[Seg] SegmentationService: no segment definition matched snapshot "
                                "(P={0}, TS={1}, DFS={2}, DLP={3}, avg={4}) — applied default '{5}'.",
                                player.Purchases, player.TotalSpent, player.DaysSinceFirstSession,
                                player.DaysSinceLastPurchase, player.AverageSpent, segment);
    return segment;
}

PlayerMonetizationSnapshot SegmentationService::BuildSnapshot() const {
    const int purchases = _player.PurchasesMade.Value();
    // Counts whole days: 47 hours give 1. The result is used only for payers and never goes below
    // 0, even if the clock is behind the last purchase. Others get 0, so a definition needs its
    // purchase bounds to tell them from somebody who paid today.
    const auto sinceLast = (_time.NowTicks() - _player.LastPurchaseTicks) / Kiln::ticksPerDay;
    return {.Purchases = purchases,
            .TotalSpent = _player.TotalSpent,
            .DaysSinceFirstSession = std::max(0, _player.DaysRetained.Value()),
            .DaysSinceLastPurchase =
                purchases > 0 ? static_cast<int>(std::max<std::int64_t>(0, sinceLast)) : 0,
            .AverageSpent = ComputeAverageSpent(),
            .IsMigratedPayerMissingMetadata = purchases > 0 && _player.LastPurchaseTicks == 0};
}

// Returns the average price of the most expensive of the latest purchases.
int SegmentationService::ComputeAverageSpent() const {
    constexpr int MaxAveragingWindowDays = 3650;
    const auto days = std::clamp(_settings.time_averageSpent, 0, MaxAveragingWindowDays);
    const auto begin = _time.NowTicks() - days * Kiln::ticksPerDay;
    std::vector<int> prices; // the newest first
    for (const auto& purchase : _player.PurchaseHistory | std::views::reverse)
        if (purchase.Ticks >= begin) prices.push_back(purchase.FixedPrice);
    // Only ever shortens the list: a count above its size changes nothing, and a negative one
    // empties it.
    const auto keepFirst = [&prices](int count) {
        prices.resize(std::min(prices.size(), static_cast<std::size_t>(std::max(0, count))));
    };
    // The cut to the newest comes before the sort, or the dearest of the whole period would be
    // chosen. With 499, 1999, 99, 999 (newest first), a history of 3 and a top of 2, the 999 goes
    // first, then the 99, and the average is 2498 / 2 = 1249.
    keepFirst(_settings.MonetizationSegmentHistoryToUse);
    std::ranges::sort(prices, std::greater());
    keepFirst(_settings.MonetizationSegmentTopPurchaseAmountToUse);
    if (prices.empty()) return 0;
    return std::accumulate(prices.begin(), prices.end(), 0) / static_cast<int>(prices.size());
}

} // namespace Quorvel::Tillwick
