#pragma once

#include "Kiln/json/Json.h"
#include "Tillwick.Core/player/BaseData.h"
#include "Tillwick.Game/save/IProgressSnapshotProvider.h"

#include <functional>
#include <string>

namespace Quorvel::Tillwick {

// Saves the player's record. What the player gains is saved within 30 seconds anyway: Save and SaveAsOne are
// for what must not be lost, such as what was paid for with money.
class ISaveLoad : public IProgressSnapshotProvider {
public:
    // While it is set, Save writes nothing: a copy from the cloud is taking the record's place.
    virtual bool SuppressPlayerWrites() const = 0;
    virtual void SetSuppressPlayerWrites(bool suppress) = 0;
    // Told before the record is saved, so that what is kept elsewhere can be put into it.
    virtual Kiln::Stream<bool> Saving() const = 0;
    // Sends true whenever a save could not be written.
    virtual Kiln::Stream<bool> DiskFull() const = 0;
    // False from then on, until the record is saved.
    virtual bool IsOnDisk() const = 0;
    // Writes a save's JSON text as it is, but for the reason. Answers whether it was written.
    virtual bool SaveRawJson(const std::string& json, const std::string& reason) = 0;
    virtual Kiln::Json BaseDataToJSON(const BaseData& baseData) const = 0;
    virtual void Save(BaseData& baseData, const std::string& reason) = 0;
    // Saves all that the change does at once: what it asks to save meanwhile is part of it. Answers whether
    // the save stands on the disk; inside another one it doesn't yet. While saving is suppressed, nothing is
    // changed.
    virtual bool SaveAsOne(BaseData& baseData, const std::string& reason,
                           const std::function<void()>& change = [] {}) = 0;
    // Renews the copy that takes over when the save is damaged; else it is some minutes old. Answers whether
    // it holds what was saved last.
    virtual bool RenewBackup() = 0;
};

} // namespace Quorvel::Tillwick
