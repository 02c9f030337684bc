#pragma once

#include "ORBSDK.ContentManagement/sequences/GenericAssetProvider.h"

namespace Quorvel {

// Shows the items of a sequence one by one, whenever it is asked for the next. It must live until its tasks
// have ended.
class ManualAssetSequenceExecutor {
public:
    ManualAssetSequenceExecutor(GenericAssetFrameSequenceManager& sequence, GenericAssetProvider& assets)
        : _sequence(sequence), _assets(assets) {}

    // Shows the first item.
    Kiln::Task<> InitializeAsync();
    bool IsInitialized() const { return _isInitialized; }
    Kiln::Task<> MoveToNextAsync();
    void CompleteSequence(bool wasSkipped) const { _completed.Publish(wasSkipped); }
    // It can be initialized anew.
    void Reset();

    Kiln::Stream<SequenceItem> ItemChanged() const { return _itemChanged; }
    // Whether it was skipped.
    Kiln::Stream<bool> Completed() const { return _completed; }
    // Why it stays where it is.
    Kiln::Stream<std::string> Error() const { return _error; }

private:
    GenericAssetFrameSequenceManager& _sequence;
    GenericAssetProvider& _assets;
    Kiln::Gate _turns; // whoever is impatient sees every item all the same
    bool _isInitialized = false;
    Kiln::Subject<SequenceItem> _itemChanged;
    Kiln::Subject<bool> _completed;
    Kiln::Subject<std::string> _error;
};

} // namespace Quorvel
