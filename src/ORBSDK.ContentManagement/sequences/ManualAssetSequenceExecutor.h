#pragma once

#include "ORBSDK.ContentManagement/sequences/GenericAssetProvider.h"

namespace Quorvel {

// Shows the items of a sequence one by one, at each call of MoveToNextAsync. Must outlive its tasks.
template <class T, class TAsset> class ManualAssetSequenceExecutor {
public:
    using ItemAsset = GenericAssetProvider<T, TAsset>::ItemAsset;

    ManualAssetSequenceExecutor(GenericAssetFrameSequenceManager<T>& sequence,
                                GenericAssetProvider<T, TAsset>& assets)
        : _sequence(sequence), _assets(assets) {}

    // Shows the first item.
    Kiln::Task<> InitializeAsync() {
        const auto turn = co_await _turns.Enter();
        if (_isInitialized) co_return;
        if (!_sequence.ItemsExist()) {
            CompleteSequence(false);
            co_return;
        }
        _sequence.Reset();
        const auto loading = _assets.PreloadInitialBatchAsync();
        co_await loading.Completion();
        if (loading.HasFailed())
            co_return _error.Publish("Error during initialization: " + Kiln::ErrorMessage(loading.Error()));
        _isInitialized = true;
        _itemChanged.Publish(_assets.CurrentItem());
    }
    bool IsInitialized() const { return _isInitialized; }
    Kiln::Task<> MoveToNextAsync() {
        const auto turn = co_await _turns.Enter();
        if (!_isInitialized) co_return;
        if (_sequence.LastItemReached()) co_return CompleteSequence(false);
        const auto loading = _assets.PreloadNextBatchIfNeeded();
        co_await loading.Completion();
        if (loading.HasFailed())
            co_return _error.Publish("Error during MoveToNext: " + Kiln::ErrorMessage(loading.Error()));
        _sequence.MoveNext();
        _itemChanged.Publish(_assets.CurrentItem());
    }
    void CompleteSequence(bool wasSkipped) const { _completed.Publish(wasSkipped); }
    // InitializeAsync can then start again.
    void Reset() {
        _sequence.Reset();
        _isInitialized = false;
    }

    Kiln::Stream<ItemAsset> ItemChanged() const { return _itemChanged; }
    // Sends whether the sequence was skipped.
    Kiln::Stream<bool> Completed() const { return _completed; }
    // Why an item can't be shown.
    Kiln::Stream<std::string> Error() const { return _error; }

private:
    GenericAssetFrameSequenceManager<T>& _sequence;
    GenericAssetProvider<T, TAsset>& _assets;
    Kiln::Gate _turns; // quick calls wait, so that every item is shown
    bool _isInitialized = false;
    Kiln::Subject<ItemAsset> _itemChanged;
    Kiln::Subject<bool> _completed;
    Kiln::Subject<std::string> _error;
};

} // namespace Quorvel
