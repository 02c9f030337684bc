/*
 * Sorts the items once, then moves an index forward through them and hands out slices of at most
 * _batchSize.
 */
#include "ORBSDK.ContentManagement/sequences/GenericAssetFrameSequenceManager.h"

#include <algorithm>

namespace Quorvel {

// A batch size of 0 becomes 1, as empty batches would load nothing. Items with equal numbers keep
// their order.
GenericAssetFrameSequenceManager::GenericAssetFrameSequenceManager(std::vector<SequenceItem> items,
                                                                   std::size_t batchSize)
    : _items(std::move(items)), _batchSize(std::max<std::size_t>(batchSize, 1)) {
    std::ranges::stable_sort(_items, {}, &SequenceItem::SequenceNumber);
}

bool GenericAssetFrameSequenceManager::MoveNext() {
    if (LastItemReached()) return false;
    ++_currentItemIndex;
    return true;
}

std::span<const SequenceItem> GenericAssetFrameSequenceManager::Batch(std::size_t start) const {
    // With 5 items and batches of 2, start 4 gives one item and start 6 gives none.
    const std::span<const SequenceItem> rest = std::span(_items).subspan(std::min(start, _items.size()));
    return rest.first(std::min(_batchSize, rest.size()));
}

} // namespace Quorvel
