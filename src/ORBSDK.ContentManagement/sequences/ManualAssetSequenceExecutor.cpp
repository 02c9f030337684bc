/*
 * Steps through a sequence on request: the start shows the first item, and each later step
 * preloads what is needed before it moves on. Both coroutines take a turn at the same gate, so
 * their steps don't overlap. A failed preload reaches callers through the error stream, not as an
 * exception.
 */
#include "ORBSDK.ContentManagement/sequences/ManualAssetSequenceExecutor.h"

namespace Quorvel {

Kiln::Task<> ManualAssetSequenceExecutor::InitializeAsync() {
    const auto turn = co_await _turns.Enter();
    if (_isInitialized) co_return;
    // An empty sequence completes at once and stays uninitialized, so MoveToNextAsync then does
    // nothing.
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
    _itemChanged.Publish(_sequence.CurrentItem());
}

Kiln::Task<> ManualAssetSequenceExecutor::MoveToNextAsync() {
    const auto turn = co_await _turns.Enter();
    if (!_isInitialized) co_return;
    if (_sequence.LastItemReached()) co_return CompleteSequence(false);
    const auto loading = _assets.PreloadNextBatchIfNeeded();
    co_await loading.Completion();
    if (loading.HasFailed())
        co_return _error.Publish("Error during MoveToNext: " + Kiln::ErrorMessage(loading.Error()));
    // Moves only after the preload has succeeded: after a failure the position is unchanged, and
    // the next call tries the same step again.
    _sequence.MoveNext();
    _itemChanged.Publish(_sequence.CurrentItem());
}

void ManualAssetSequenceExecutor::Reset() {
    _sequence.Reset();
    _isInitialized = false;
}

} // namespace Quorvel
