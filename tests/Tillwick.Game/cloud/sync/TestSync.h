#pragma once

#include "Tillwick.Game/cloud/sync/ISyncManager.h"

namespace Quorvel::Tillwick {

// A sync whose state is set by the test.
struct TestSync : ISyncManager {
    Kiln::ReadOnlyProperty<SyncState> CurrentState() const override { return state; }
    Kiln::ReadOnlyProperty<bool> ProgressSynced() const override { return synced; }
    Kiln::ReadOnlyProperty<std::string> UploadedSave() const override { return uploaded; }
    Kiln::Stream<std::string> ProgressRestored() const override { return {}; }
    void Request(const SyncRequest&) override { ++requests; }
    void MarkProgressSynced() override {}
    void MarkProgressRestored(const std::string&) override {}

    Kiln::Property<SyncState> state{SyncState::Idle};
    Kiln::Property<bool> synced{false};
    Kiln::Property<std::string> uploaded{""};
    int requests = 0;
};

} // namespace Quorvel::Tillwick
