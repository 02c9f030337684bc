#pragma once

#include <algorithm>
#include <cstddef>
#include <span>
#include <utility>
#include <vector>

namespace Quorvel {

// The items of a sequence, such as the pages of a story, ordered by their SequenceNumber, and the current
// position. Their assets are loaded in batches.
template <class T> class GenericAssetFrameSequenceManager {
public:
    GenericAssetFrameSequenceManager(std::vector<T> items, std::size_t batchSize)
        : _items(std::move(items)), _batchSize(std::max<std::size_t>(batchSize, 1)) {
        std::ranges::stable_sort(_items, {}, &T::SequenceNumber);
    }

    bool ItemsExist() const { return !_items.empty(); }
    bool LastItemReached() const { return _currentItemIndex + 1 >= _items.size(); }
    const T& CurrentItem() const { return _items.at(_currentItemIndex); }

    // Goes back to the first item.
    void Reset() { _currentItemIndex = _loadedItemsBatchStart = 0; }
    // Returns false at the last item.
    bool MoveNext() {
        if (LastItemReached()) return false;
        ++_currentItemIndex;
        return true;
    }

    // The index of the newest batch's first item.
    std::size_t LoadedItemsBatchStart() const { return _loadedItemsBatchStart; }
    // Whether the current item is the last one of the newest batch.
    bool ShouldLoadNextBatch() const { return _currentItemIndex + 1 >= _loadedItemsBatchStart + _batchSize; }
    void UpdateBatchStart() { _loadedItemsBatchStart += _batchSize; }
    // The items of the batch that starts here, if any.
    std::span<const T> Batch(std::size_t start) const {
        const std::span<const T> rest = std::span(_items).subspan(std::min(start, _items.size()));
        return rest.first(std::min(_batchSize, rest.size()));
    }

private:
    std::vector<T> _items;
    std::size_t _batchSize;
    std::size_t _currentItemIndex = 0;
    std::size_t _loadedItemsBatchStart = 0;
};

} // namespace Quorvel
