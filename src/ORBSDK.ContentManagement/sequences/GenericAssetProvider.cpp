/*
 * Loads the assets of one batch into _targetPool, then announces the batch by its start index.
 */
#include "ORBSDK.ContentManagement/sequences/GenericAssetProvider.h"

namespace Quorvel {

Kiln::Task<> GenericAssetProvider::PreloadNextBatchIfNeeded() {
    if (!_sequence.ShouldLoadNextBatch()) co_return;
    // Moved before the load, so that a second call meanwhile doesn't request the same batch.
    _sequence.UpdateBatchStart();
    co_await LoadItemBatchAsync(_sequence.LoadedItemsBatchStart());
}

Kiln::Task<> GenericAssetProvider::LoadItemBatchAsync(std::size_t batchStartIndex) {
    std::vector<std::string> addresses;
    for (const auto& item : _sequence.Batch(batchStartIndex))
        addresses.push_back(item.AssetPath);
    co_await _assets.LoadAllAsync(addresses, _targetPool);
    _batchLoaded.Publish(batchStartIndex);
}

} // namespace Quorvel
