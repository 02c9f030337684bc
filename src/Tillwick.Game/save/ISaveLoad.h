#pragma once

#include "Kiln/json/JsonObject.h"
#include "Kiln/streams/Stream.h"
#include "Tillwick.Core/player/BaseData.h"

#include <functional>
#include <string>

namespace Quorvel::Tillwick {

// Saves the player's record.
class ISaveLoad {
public:
    virtual ~ISaveLoad() = default;

    // While it is set, Save writes nothing: a copy from the cloud is taking the record's place.
    virtual bool SuppressPlayerWrites() const = 0;
    virtual void SetSuppressPlayerWrites(bool suppress) = 0;
    // Sends true whenever a save could not be written.
    virtual Kiln::Stream<bool> DiskFull() const = 0;
    // Writes a save's JSON text as it is, but for the reason. Answers whether it was written.
    virtual bool SaveRawJson(const std::string& json, const std::string& reason) = 0;
    virtual Kiln::JsonObject BaseDataToJSON(const BaseData& baseData) const = 0;
    virtual void Save(BaseData& baseData, const std::string& reason) = 0;
    // Saves all that the change does at once: what it asks to save meanwhile waits for its end. Answers
    // whether the save stands on the disk. While saving is suppressed, nothing is changed.
    virtual bool SaveAsOne(BaseData& baseData, const std::string& reason,
                           const std::function<void()>& change) = 0;
};

} // namespace Quorvel::Tillwick
