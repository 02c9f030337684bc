#pragma once

#include "ORBSDK.ContentManagement/sequences/GenericAssetProvider.h"

namespace Quorvel {

// Shows the items of a sequence by itself, each for its time. It must live until its tasks have ended.
class GenericAssetSequenceExecutor {
public:
    GenericAssetSequenceExecutor(GenericAssetFrameSequenceManager& sequence, GenericAssetProvider& assets)
        : _sequence(sequence), _assets(assets) {}

    // Plays from the first item on, unless it plays already.
    Kiln::Task<> ExecuteAsync();
    void Stop();

    // The item to be shown now. Its asset is loaded, if there is one.
    Kiln::Stream<SequenceItem> OnItemChanged() const { return _itemChanged; }
    // Whether it ended early. A run that is stopped tells so at once, and again with its error when it has
    // ended.
    Kiln::Stream<bool> OnCompleted() const { return _completed; }
    Kiln::Stream<std::string> OnError() const { return _error; }

private:
    Kiln::Task<> ExecuteSequenceAsync(Kiln::CancelToken token);

    GenericAssetFrameSequenceManager& _sequence;
    GenericAssetProvider& _assets;
    Kiln::CancelSource _executionCancellation;
    bool _executionInProgress = false;
    Kiln::Subject<SequenceItem> _itemChanged;
    Kiln::Subject<bool> _completed;
    Kiln::Subject<std::string> _error;
};

} // namespace Quorvel
