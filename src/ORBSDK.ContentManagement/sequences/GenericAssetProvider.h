#pragma once

#include "ORBSDK.ContentManagement/assets/BaseAssetProvider.h"
#include "ORBSDK.ContentManagement/sequences/GenericAssetFrameSequenceManager.h"

namespace Quorvel {

// Loads the assets of a show batch by batch, ahead of the item that is shown, into a pool that is released
// with this object. It must live until its tasks have ended.
class GenericAssetProvider {
public:
    GenericAssetProvider(GenericAssetFrameSequenceManager& sequence, BaseAssetProvider<>& assets,
                         ResourcesRuntimeService& pools, std::string targetPool)
        : _sequence(sequence), _assets(assets), _pools(pools), _targetPool(std::move(targetPool)) {}
    ~GenericAssetProvider() { _pools.Release(_targetPool); }
    GenericAssetProvider(const GenericAssetProvider&) = delete;
    GenericAssetProvider& operator=(const GenericAssetProvider&) = delete;

    Kiln::Task<> PreloadInitialBatchAsync() { return LoadItemBatchAsync(0); }
    // Does nothing before the last item of a batch.
    Kiln::Task<> PreloadNextBatchIfNeeded();
    // The place of the batch's first item.
    Kiln::Stream<std::size_t> BatchLoaded() const { return _batchLoaded; }

private:
    Kiln::Task<> LoadItemBatchAsync(std::size_t batchStartIndex);

    GenericAssetFrameSequenceManager& _sequence;
    BaseAssetProvider<>& _assets;
    ResourcesRuntimeService& _pools;
    std::string _targetPool;
    Kiln::Subject<std::size_t> _batchLoaded;
};

} // namespace Quorvel
