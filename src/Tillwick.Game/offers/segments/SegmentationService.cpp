#include "Tillwick.Game/offers/segments/SegmentationService.h"

#include "Kiln/base/DateTime.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>
#include <numeric>
#include <ranges>

namespace Quorvel::Tillwick {

// Without the table every player belongs to one of the two segments that the settings name.
static std::vector<SegmentDefinition> LoadSegmentDefinitions() {
    try {
        return SegmentDefinition::ParseSegments();
    } catch (const std::exception& error) {
        Debug::LogWarning(std::string("[Seg] There are no segments: ") + error.what());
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
    const auto snapshot = BuildSnapshot();
    const bool hasPaid = snapshot.Purchases > 0;
    const auto found = std::ranges::find_if(
        _segments, [&](const SegmentDefinition& segment) { return segment.Matches(snapshot); });
    // Of purchases that were made before they were noted nothing more is known.
    const bool isKnown = !hasPaid || _player.LastPurchaseTicks > 0;
    if (isKnown && found != _segments.end()) return found->Name;
    return hasPaid ? _settings.MonetizationDefaultSegmentPayer : _settings.MonetizationDefaultSegmentNonPayer;
}

PlayerMonetizationSnapshot SegmentationService::BuildSnapshot() const {
    const int purchases = _player.PurchasesMade.Value();
    const auto sinceLast = (_time.NowTicks() - _player.LastPurchaseTicks) / Kiln::ticksPerDay;
    return {.Purchases = purchases,
            .TotalSpent = _player.TotalSpent,
            .DaysSinceFirstSession = std::max(0, _player.DaysRetained.Value()),
            .DaysSinceLastPurchase =
                purchases > 0 ? static_cast<int>(std::max<std::int64_t>(0, sinceLast)) : 0,
            .AverageSpent = ComputeAverageSpent()};
}

// What the dearest of the last purchases have cost.
int SegmentationService::ComputeAverageSpent() const {
    constexpr int mostDays = 3650;
    const auto days = std::clamp(_settings.time_averageSpent, 0, mostDays);
    const auto begin = _time.NowTicks() - days * Kiln::ticksPerDay;
    std::vector<int> prices; // the newest first
    for (const auto& purchase : _player.PurchaseHistory | std::views::reverse)
        if (purchase.Ticks >= begin) prices.push_back(purchase.FixedPrice);
    const auto keepFirst = [&prices](int count) {
        prices.resize(std::min(prices.size(), static_cast<std::size_t>(std::max(0, count))));
    };
    keepFirst(_settings.MonetizationSegmentHistoryToUse);
    std::ranges::sort(prices, std::greater());
    keepFirst(_settings.MonetizationSegmentTopPurchaseAmountToUse);
    if (prices.empty()) return 0;
    return std::accumulate(prices.begin(), prices.end(), 0) / static_cast<int>(prices.size());
}

} // namespace Quorvel::Tillwick
