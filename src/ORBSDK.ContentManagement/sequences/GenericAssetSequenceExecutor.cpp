/*
 * Plays the items in order, each for its duration, once their batch has been loaded. ExecuteAsync
 * prevents a second run beside the first and reports the result, while ExecuteSequenceAsync does
 * the playing. Stop cancels the token, which ends the run at its next check or in the timed wait.
 */
#include "ORBSDK.ContentManagement/sequences/GenericAssetSequenceExecutor.h"

namespace Quorvel {

Kiln::Task<> GenericAssetSequenceExecutor::ExecuteAsync() {
    if (_executionInProgress) co_return;
    if (!_sequence.ItemsExist()) {
        _completed.Publish(true);
        co_return;
    }
    _executionInProgress = true;
    _executionCancellation = {};
    const auto token = _executionCancellation.Token();
    const auto run = ExecuteSequenceAsync(token);
    co_await run.Completion();
    if (!token.IsCancelled()) _executionInProgress = false; // or the next run may be under way
    if (run.HasFailed()) _error.Publish("Error in sequence execution: " + Kiln::ErrorMessage(run.Error()));
    _completed.Publish(run.HasFailed());
}

Kiln::Task<> GenericAssetSequenceExecutor::ExecuteSequenceAsync(Kiln::CancelToken token) {
    _sequence.Reset();
    co_await _assets.PreloadInitialBatchAsync();
    token.Check();
    do {
        co_await _assets.PreloadNextBatchIfNeeded();
        token.Check();
        const SequenceItem item = _sequence.CurrentItem();
        _itemChanged.Publish(item);
        // Dividing by 1000.0 keeps the fraction: 1500 ms become 1.5 seconds.
        co_await Kiln::OrCancelled(Kiln::FirstOf(Kiln::Timer(item.DurationMs / 1000.0)), token);
    } while (_sequence.MoveNext());
}

void GenericAssetSequenceExecutor::Stop() {
    // Cleared here already, so that ExecuteAsync can start again before the stopped run has ended.
    _executionInProgress = false;
    _executionCancellation.Cancel();
    _completed.Publish(true);
}

} // namespace Quorvel
