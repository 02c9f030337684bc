/*
 * Turns completed store purchases into the payment history in the player's save. The subscriber
 * lets through only validated purchases that count as sales; Capture itself checks nothing but
 * repeated transaction ids.
 */
#include "Tillwick.Game/offers/segments/MonetizationDataRecorder.h"

#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/store/IAPManager.h"

#include <algorithm>

namespace Quorvel::Tillwick {

// IAPCompleted is sent inside the save that delivers the purchase, which includes these records.
void MonetizationDataRecorder::Initialize() {
    _game.Farm->Add(_store.IAPCompleted.Subscribe([this](const IAPTransactionState& purchase) {
        if (purchase.IsValidated && IAPManager::ShouldTrackSale(purchase))
            Capture(purchase.TransactionId, purchase.Item->FixedPrice);
    }));
}

void MonetizationDataRecorder::Capture(const std::string& transactionId, std::int32_t fixedPrice) {
    constexpr int MinDedupBufferSize = 8;
    auto& player = _game.Player;
    auto& known = player.ProcessedTransactionIds;
    // Repeats are recognized only as far back as the list of known ids reaches.
    if (std::ranges::count(known, transactionId) > 0) return;
    known.push_back(transactionId);
    const auto most = std::max(MinDedupBufferSize, _game.settings.MonetizationDedupBufferSize);
    // Drops the oldest ids. With a setting of 5 the limit is still 8, so a ninth id pushes out the
    // first.
    if (known.size() > static_cast<std::size_t>(most)) known.erase(known.begin(), known.end() - most);

    // The clock is read once, so the history entry and the last purchase carry the same time.
    player.LastPurchaseTicks = _game.timeService.NowTicks();
    player.PurchaseHistory.push_back({player.LastPurchaseTicks, fixedPrice});
    player.TotalSpent += fixedPrice;
    // Set last, because its subscribers read the values above.
    player.PurchasesMade.Set(player.PurchasesMade.Value() + 1);
}

} // namespace Quorvel::Tillwick
