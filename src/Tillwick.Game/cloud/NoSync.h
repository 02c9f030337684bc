/*
 * Answers with a constant Disabled state and drops requests and progress marks, so that callers
 * need no special case when synchronisation is off.
 */
#pragma once

#include "Tillwick.Game/cloud/sync/ISyncManager.h"

namespace Quorvel::Tillwick {

// Nothing is ever synchronised.
class NoSync : public ISyncManager {
public:
    Kiln::ReadOnlyProperty<SyncState> CurrentState() const override { return _state; }
    void Request(const SyncRequest&) override {}
    void MarkProgressSynced() override {}
    void MarkProgressRestored(const std::string&) override {}

private:
    Kiln::Property<SyncState> _state{SyncState::Disabled};
};

} // namespace Quorvel::Tillwick
