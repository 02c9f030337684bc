#pragma once

#include "ORBSDK.ContentManagement/assets/BaseAssetProvider.h"

#include <string>
#include <vector>

namespace Quorvel {

// One step of a show, such as a page of a story.
struct SequenceItem {
    int SequenceNumber = 0;
    std::string AssetPath;
    int DurationMs = 0;
};

// The items of a show in the order of their numbers. Their assets are loaded in batches, ahead of the item
// that is shown, into a pool that is released with this object. It must
// live until its tasks have ended.
class GenericAssetFrameSequenceManager {
public:
    GenericAssetFrameSequenceManager(std::vector<SequenceItem> items, std::size_t batchSize,
                                     BaseAssetProvider<>& assets, ResourcesRuntimeService& pools,
                                     std::string targetPool);
    ~GenericAssetFrameSequenceManager() { _pools.Release(_targetPool); }
    GenericAssetFrameSequenceManager(const GenericAssetFrameSequenceManager&) = delete;
    GenericAssetFrameSequenceManager& operator=(const GenericAssetFrameSequenceManager&) = delete;

    bool ItemsExist() const { return !_items.empty(); }
    bool LastItemReached() const { return _currentItemIndex + 1 >= _items.size(); }
    const SequenceItem& CurrentItem() const { return _items.at(_currentItemIndex); }

    // Back to the first item.
    void Reset();
    // Answers false at the last one.
    bool MoveNext();

    // Loads the batch of the current item, and the next one when that item is its last.
    Kiln::Task<> LoadAheadAsync();
    // The place of the batch's first item.
    Kiln::Stream<std::size_t> BatchLoaded() const { return _batchLoaded; }

private:
    std::vector<SequenceItem> _items;
    std::size_t _batchSize;
    BaseAssetProvider<>& _assets;
    ResourcesRuntimeService& _pools;
    std::string _targetPool;
    std::size_t _currentItemIndex = 0;
    std::size_t _loadedItems = 0;
    Kiln::Subject<std::size_t> _batchLoaded;
};

} // namespace Quorvel
