#pragma once

#include "Kiln/json/Json.h"
#include "Tillwick.Core/player/BaseData.h"
#include "Tillwick.Game/save/IProgressSnapshotProvider.h"

#include <functional>
#include <string>

namespace Quorvel::Tillwick {

// Saves the player's record. AutoSaver saves progress within 30 seconds anyway: Save and SaveAsOne are for
// what must not be lost, such as purchases.
class ISaveLoad : public IProgressSnapshotProvider {
public:
    // While this is set, Save writes nothing, because a copy from the cloud is replacing the record.
    virtual bool SuppressPlayerWrites() const = 0;
    virtual void SetSuppressPlayerWrites(bool suppress) = 0;
    // Sent before each save, so that subscribers can bring the record up to date.
    virtual Kiln::Stream<bool> Saving() const = 0;
    // Sends true whenever a save could not be written.
    virtual Kiln::Stream<bool> DiskFull() const = 0;
    // False after a failed save, until one succeeds.
    virtual bool IsOnDisk() const = 0;
    // Writes the JSON text of a save, and only changes its reason. Returns whether it was written.
    virtual bool SaveRawJson(const std::string& json, const std::string& reason) = 0;
    virtual Kiln::Json BaseDataToJSON(const BaseData& baseData) const = 0;
    virtual void Save(BaseData& baseData, const std::string& reason) = 0;
    // Runs the change, then saves once, even if the change asks to save too. Returns whether the save is on
    // the disk, which is false inside another SaveAsOne. While writes are suppressed, the change isn't run.
    virtual bool SaveAsOne(BaseData& baseData, const std::string& reason,
                           const std::function<void()>& change = [] {}) = 0;
    // Renews the backup, which is used if the save is damaged and is otherwise some minutes old. Returns
    // whether it has the last save.
    virtual bool RenewBackup() = 0;
};

} // namespace Quorvel::Tillwick
