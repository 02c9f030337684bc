#include "ORBSDK.ContentManagement/sequences/ManualAssetSequenceExecutor.h"

namespace Quorvel {

Kiln::Task<> ManualAssetSequenceExecutor::InitializeAsync() {
    const auto turn = co_await _turns.Enter();
    if (_isInitialized) co_return;
    if (!_sequence.ItemsExist()) {
        CompleteSequence(false);
        co_return;
    }
    _sequence.Reset();
    co_await _assets.PreloadInitialBatchAsync();
    _isInitialized = true;
    _itemChanged.Publish(_sequence.CurrentItem());
}

Kiln::Task<> ManualAssetSequenceExecutor::MoveToNextAsync() {
    const auto turn = co_await _turns.Enter();
    if (!_isInitialized) co_return;
    if (_sequence.LastItemReached()) co_return CompleteSequence(false);
    co_await _assets.PreloadNextBatchIfNeeded();
    _sequence.MoveNext();
    _itemChanged.Publish(_sequence.CurrentItem());
}

void ManualAssetSequenceExecutor::Reset() {
    _sequence.Reset();
    _isInitialized = false;
}

} // namespace Quorvel
