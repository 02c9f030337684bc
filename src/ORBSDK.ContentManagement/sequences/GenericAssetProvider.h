#pragma once

#include "ORBSDK.ContentManagement/assets/BaseAssetProvider.h"
#include "ORBSDK.ContentManagement/sequences/GenericAssetFrameSequenceManager.h"

namespace Quorvel {

// Loads the assets of a sequence, by the AssetPath of its items, in batches ahead of the current item. They
// are in a pool that is released with this object, which must outlive its tasks.
template <class T, class TAsset> class GenericAssetProvider {
public:
    // An item with its asset, which is null when it isn't loaded.
    using ItemAsset = std::pair<T, TAsset*>;

    GenericAssetProvider(GenericAssetFrameSequenceManager<T>& sequence, BaseAssetProvider<TAsset>& assets,
                         ResourcesRuntimeService& pools, std::string targetPool)
        : _sequence(sequence), _assets(assets), _pools(pools), _targetPool(std::move(targetPool)) {}
    ~GenericAssetProvider() { _pools.Release(_targetPool); }
    GenericAssetProvider(const GenericAssetProvider&) = delete;
    GenericAssetProvider& operator=(const GenericAssetProvider&) = delete;

    Kiln::Task<> PreloadInitialBatchAsync() { return LoadItemBatchAsync(0); }
    // Loads the next batch if the current item is the last one of the newest batch.
    Kiln::Task<> PreloadNextBatchIfNeeded() {
        if (!_sequence.ShouldLoadNextBatch()) co_return;
        _sequence.UpdateBatchStart();
        co_await LoadItemBatchAsync(_sequence.LoadedItemsBatchStart());
    }
    // Sends the index of each loaded batch's first item.
    Kiln::Stream<std::size_t> BatchLoaded() const { return _batchLoaded; }

    // The addresses in a batch that aren't loaded yet, and the items that are.
    std::vector<std::string> GetItemsToLoad(std::size_t batchStartIndex) const {
        std::vector<std::string> addresses;
        for (const auto& item : _sequence.Batch(batchStartIndex))
            if (!_assets.HasLoadedAsset(item.AssetPath)) addresses.push_back(item.AssetPath);
        return addresses;
    }
    std::vector<ItemAsset> GetLoadedBatchAssets(std::size_t batchStartIndex) const {
        std::vector<ItemAsset> loaded;
        for (const auto& item : _sequence.Batch(batchStartIndex))
            if (auto* asset = GetAsset(item.AssetPath)) loaded.emplace_back(item, asset);
        return loaded;
    }
    TAsset* GetAsset(const std::string& assetPath) const { return _assets.GetAsset(assetPath); }
    ItemAsset CurrentItem() const {
        const T& item = _sequence.CurrentItem();
        return {item, GetAsset(item.AssetPath)};
    }

private:
    // Also requests assets that are already loaded elsewhere, because their owners may release them.
    Kiln::Task<> LoadItemBatchAsync(std::size_t batchStartIndex) {
        std::vector<std::string> addresses;
        for (const auto& item : _sequence.Batch(batchStartIndex))
            addresses.push_back(item.AssetPath);
        co_await _assets.LoadAllAsync(addresses, _targetPool);
        _batchLoaded.Publish(batchStartIndex);
    }

    GenericAssetFrameSequenceManager<T>& _sequence;
    BaseAssetProvider<TAsset>& _assets;
    ResourcesRuntimeService& _pools;
    std::string _targetPool;
    Kiln::Subject<std::size_t> _batchLoaded;
};

} // namespace Quorvel
