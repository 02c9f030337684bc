#include "ORBSDK.ContentManagement/sequences/GenericAssetFrameSequenceManager.h"

#include <algorithm>

namespace Quorvel {

GenericAssetFrameSequenceManager::GenericAssetFrameSequenceManager(std::vector<SequenceItem> items,
                                                                   std::size_t batchSize,
                                                                   BaseAssetProvider<>& assets,
                                                                   ResourcesRuntimeService& pools,
                                                                   std::string targetPool)
    : _items(std::move(items)), _batchSize(std::max<std::size_t>(batchSize, 1)), _assets(assets),
      _pools(pools), _targetPool(std::move(targetPool)) {
    std::ranges::stable_sort(_items, {}, &SequenceItem::SequenceNumber);
}

void GenericAssetFrameSequenceManager::Reset() { _currentItemIndex = _loadedItems = 0; }

bool GenericAssetFrameSequenceManager::MoveNext() {
    if (LastItemReached()) return false;
    ++_currentItemIndex;
    return true;
}

Kiln::Task<> GenericAssetFrameSequenceManager::LoadAheadAsync() {
    while (_loadedItems < _items.size() && _currentItemIndex + 1 >= _loadedItems) {
        const std::size_t start = _loadedItems;
        std::vector<std::string> addresses;
        for (; _loadedItems < std::min(start + _batchSize, _items.size()); ++_loadedItems)
            addresses.push_back(_items[_loadedItems].AssetPath);
        co_await _assets.LoadAllAsync(addresses, _targetPool);
        _batchLoaded.Publish(start);
    }
}

} // namespace Quorvel
