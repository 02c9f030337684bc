#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Core/numbers/BigDouble.h"

namespace Quorvel::Tillwick {

class EventShopItemRunner;

// Sends the amount that each purchase of an item brings, as numbers for effects such as sparks.
class EventShopItemBoughtContext : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<bool> ItemPurchased() const;
    Kiln::Stream<BigDouble> ItemPurchasedAmount() const; // the amounts of all rewards together
    Kiln::Stream<int> ItemPurchasedAmountMinMax() const;
    Kiln::Stream<int> ItemPurchasedAmountLogMinMax() const; // grows with the amount's number of digits
    // The same in batches of BatchSize. The last one is the remainder.
    Kiln::Stream<int> ItemPurchasedAmountMinMaxBatched() const {
        return Batched(ItemPurchasedAmountMinMax());
    }
    Kiln::Stream<int> ItemPurchasedAmountLogMinMaxBatched() const {
        return Batched(ItemPurchasedAmountLogMinMax());
    }

    int MinAmount = 1;
    int MaxAmount = 100;
    int AmountMultiplier = 10;
    int BatchSize = 1;
    int DelayFramesBetweenBatches = 1;

private:
    Kiln::Stream<int> Batched(const Kiln::Stream<int>& amounts) const;

    Kiln::Need<const EventShopItemRunner> _item{*this};
};

} // namespace Quorvel::Tillwick
