#pragma once

#include "ORBSDK.ContentManagement/sequences/GenericAssetProvider.h"

#include <optional>

namespace Quorvel {

// Shows the items of a sequence automatically, each for its DurationMs. Must outlive its tasks.
template <class T, class TAsset> class GenericAssetSequenceExecutor {
public:
    using ItemAsset = GenericAssetProvider<T, TAsset>::ItemAsset;

    GenericAssetSequenceExecutor(GenericAssetFrameSequenceManager<T>& sequence,
                                 GenericAssetProvider<T, TAsset>& assets)
        : _sequence(sequence), _assets(assets) {}

    // Plays the sequence from the start, unless it is already playing.
    Kiln::Task<> ExecuteAsync() {
        if (_executionInProgress) co_return;
        if (!_sequence.ItemsExist()) {
            _completed.Publish(true);
            co_return;
        }
        _executionInProgress = true;
        const auto token = _executionCancellation.emplace().Token();
        const auto run = ExecuteSequenceAsync(token);
        co_await run.Completion();
        if (!token.IsCancelled()) _executionInProgress = false; // after a Stop, the next run may be playing
        if (run.HasFailed())
            _error.Publish("Error in sequence execution: " + Kiln::ErrorMessage(run.Error()));
        _completed.Publish(run.HasFailed());
    }
    void Stop() {
        _executionInProgress = false;
        if (_executionCancellation) _executionCancellation->Cancel();
        _completed.Publish(true);
    }

    // Sends each item when it is to be shown.
    Kiln::Stream<ItemAsset> OnItemChanged() const { return _itemChanged; }
    // Sends true if the sequence ended early or is empty, and false if it was played to its end. Stop sends
    // true at once. When the stopped run has ended, OnError sends a message, and true is sent again.
    Kiln::Stream<bool> OnCompleted() const { return _completed; }
    Kiln::Stream<std::string> OnError() const { return _error; }

private:
    Kiln::Task<> ExecuteSequenceAsync(Kiln::CancelToken token) {
        _sequence.Reset();
        co_await _assets.PreloadInitialBatchAsync();
        token.Check();
        do {
            co_await _assets.PreloadNextBatchIfNeeded();
            token.Check();
            const double seconds = _sequence.CurrentItem().DurationMs / 1000.0;
            _itemChanged.Publish(_assets.CurrentItem());
            co_await Kiln::OrCancelled(Kiln::FirstOf(Kiln::Timer(seconds)), token);
        } while (_sequence.MoveNext());
    }

    GenericAssetFrameSequenceManager<T>& _sequence;
    GenericAssetProvider<T, TAsset>& _assets;
    std::optional<Kiln::CancelSource> _executionCancellation; // of the latest run
    bool _executionInProgress = false;
    Kiln::Subject<ItemAsset> _itemChanged;
    Kiln::Subject<bool> _completed;
    Kiln::Subject<std::string> _error;
};

} // namespace Quorvel
