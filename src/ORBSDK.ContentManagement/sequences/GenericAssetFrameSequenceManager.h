#pragma once

#include <cstddef>
#include <span>
#include <string>
#include <vector>

namespace Quorvel {

// One step of a show, such as a page of a story.
struct SequenceItem {
    int SequenceNumber = 0;
    std::string AssetPath;
    int DurationMs = 0;
};

// The items of a show in the order of their numbers, and how far it is. Their assets are loaded in batches.
class GenericAssetFrameSequenceManager {
public:
    GenericAssetFrameSequenceManager(std::vector<SequenceItem> items, std::size_t batchSize);

    bool ItemsExist() const { return !_items.empty(); }
    bool LastItemReached() const { return _currentItemIndex + 1 >= _items.size(); }
    const SequenceItem& CurrentItem() const { return _items.at(_currentItemIndex); }

    // Back to the first item.
    void Reset() { _currentItemIndex = _loadedItemsBatchStart = 0; }
    // Answers false at the last one.
    bool MoveNext();

    // The place of the newest batch's first item.
    std::size_t LoadedItemsBatchStart() const { return _loadedItemsBatchStart; }
    // Whether the current item is the last one of that batch.
    bool ShouldLoadNextBatch() const { return _currentItemIndex + 1 >= _loadedItemsBatchStart + _batchSize; }
    void UpdateBatchStart() { _loadedItemsBatchStart += _batchSize; }
    // Its items; none beyond the end.
    std::span<const SequenceItem> Batch(std::size_t start) const;

private:
    std::vector<SequenceItem> _items;
    std::size_t _batchSize;
    std::size_t _currentItemIndex = 0;
    std::size_t _loadedItemsBatchStart = 0;
};

} // namespace Quorvel
