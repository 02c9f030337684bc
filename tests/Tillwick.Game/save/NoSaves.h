/*
 * Gives tests an ISaveLoad that keeps nothing, reports a disk with room and refuses raw JSON, so
 * that a test overrides just the calls it watches.
 */
#pragma once

#include "Tillwick.Game/save/ISaveLoad.h"

namespace Quorvel::Tillwick {

// Writes nothing. Tests have to define Save.
struct NoSaves : ISaveLoad {
    bool SuppressPlayerWrites() const override { return false; }
    void SetSuppressPlayerWrites(bool) override {}
    Kiln::Stream<bool> Saving() const override { return {}; }
    Kiln::ReadOnlyProperty<ProgressSnapshot> SavedSnapshots() const override { return {}; }
    Kiln::Stream<bool> DiskFull() const override { return {}; }
    bool IsOnDisk() const override { return true; }
    bool SaveRawJson(const std::string&, const std::string&) override { return false; }
    bool SaveAsOne(BaseData& data, const std::string& reason, const std::function<void()>& change) override {
        // Run before Save, so that an overriding Save sees the changed data and one call covers
        // both.
        change();
        Save(data, reason);
        return true;
    }
    bool RenewBackup() override { return true; }
    Kiln::Json BaseDataToJSON(const BaseData&) const override { return {}; }
};

} // namespace Quorvel::Tillwick
