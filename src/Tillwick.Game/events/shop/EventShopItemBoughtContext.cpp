/*
 * Turns the purchase signal of a shop item into amounts, for instance for effects whose size
 * depends on what was bought. The total of the item's rewards is limited either directly or by its
 * exponent, then multiplied, and Batched can spread the resulting number over several frames.
 */
#include "Tillwick.Game/events/shop/EventShopItemBoughtContext.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Game/events/shop/EventShopItemRunner.h"
#include "Tillwick.Game/events/shop/EventShopPurchaseState.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventShopItemBoughtContext> listed;

void EventShopItemBoughtContext::Describe(Kiln::ClassInfo& info) {
    using C = EventShopItemBoughtContext;
    Kiln::Class<C>(info)
        .Field("MinAmount", &C::MinAmount)
        .Field("MaxAmount", &C::MaxAmount)
        .Field("AmountMultiplier", &C::AmountMultiplier)
        .Field("BatchSize", &C::BatchSize)
        .Field("DelayFramesBetweenBatches", &C::DelayFramesBetweenBatches)
        .Member("ItemPurchased", &C::ItemPurchased)
        .Member("ItemPurchasedAmount", &C::ItemPurchasedAmount)
        .Member("ItemPurchasedAmountMinMax", &C::ItemPurchasedAmountMinMax)
        .Member("ItemPurchasedAmountLogMinMax", &C::ItemPurchasedAmountLogMinMax)
        .Member("ItemPurchasedAmountMinMaxBatched", &C::ItemPurchasedAmountMinMaxBatched)
        .Member("ItemPurchasedAmountLogMinMaxBatched", &C::ItemPurchasedAmountLogMinMaxBatched);
}

Kiln::Stream<bool> EventShopItemBoughtContext::ItemPurchased() const { return _item->ItemPurchased(); }

Kiln::Stream<BigDouble> EventShopItemBoughtContext::ItemPurchasedAmount() const {
    // The value of the signal is ignored: whatever it delivers, the sum follows. The amounts are
    // added regardless of the type of reward, so rewards of 5 and 10 give 15.
    return ItemPurchased().Map([&rewards = _item->ItemData.Rewards](bool) {
        BigDouble sum;
        for (const auto& reward : rewards)
            sum += reward.Amount;
        return sum;
    });
}

Kiln::Stream<int> EventShopItemBoughtContext::ItemPurchasedAmountMinMax() const {
    return ItemPurchasedAmount().Map([this](BigDouble amount) {
        // The limits apply before the multiplier, so the result can exceed MaxAmount: with limits
        // of 1 and 10 and a multiplier of 3, an amount of 50 gives 30.
        const auto within = BigDouble::Max(MinAmount, BigDouble::Min(amount, MaxAmount));
        return (within * AmountMultiplier).ToInt();
    });
}

Kiln::Stream<int> EventShopItemBoughtContext::ItemPurchasedAmountLogMinMax() const {
    return ItemPurchasedAmount().Map([this](BigDouble amount) {
        // Uses the exponent, so that huge rewards still give small numbers. With limits of 1 and
        // 10 and a multiplier of 2, an exponent of 3 gives 6. MinAmount must not be greater than
        // MaxAmount, as std::clamp is undefined then.
        const auto digits = std::clamp<std::int64_t>(amount.exponent(), MinAmount, MaxAmount);
        return static_cast<int>(digits) * AmountMultiplier;
    });
}

Kiln::Stream<int> EventShopItemBoughtContext::Batched(const Kiln::Stream<int>& amounts) const {
    // A batch size below 1 counts as 1, which avoids a division by zero.
    return amounts.FlatMap([size = std::max(BatchSize, 1), pause = DelayFramesBetweenBatches](int amount) {
        const int full = amount / size;
        std::vector<Kiln::Stream<int>> batches;
        // The round after the full batches delivers the remainder. An amount of 25 in batches of
        // 10 gives 10, 10 and 5; an amount of 20 gives 10, 10 and a final 0.
        for (int i = 0; i <= full; ++i) {
            const auto batch = Kiln::Just(i < full ? size : amount % size);
            // Batch i waits i times the pause, so a pause of 3 frames starts the batches at 0, 3
            // and 6. The first batch, or all of them if the pause is 0, goes out without a delay.
            batches.push_back(i * pause > 0 ? batch.DelayFrames(i * pause) : batch);
        }
        return Kiln::Merge(batches);
    });
}

} // namespace Quorvel::Tillwick
