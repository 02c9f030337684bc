/*
 * Parses the cloud's save into a farm and keeps the text beside it, so a copy whose Farm is null
 * still carries its JSON.
 */
#include "Tillwick.Game/cloud/sync/CloudCopy.h"

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/save/SaveLoad.h"

namespace Quorvel::Tillwick {

CloudCopy CloudCopy::Read(const std::string& json, bool isForced, const SaveLoad& saveLoad) {
    CloudCopy copy{json, nullptr, isForced};
    if (json.empty()) return copy;
    try {
        const auto save = Kiln::Json::ParseSave(json);
        // Valid JSON without a PlayerId leaves Farm null, and so does a save that the cast finds
        // to be no PlayerData.
        if (save.Has("PlayerId"))
            copy.Farm = std::dynamic_pointer_cast<PlayerData>(saveLoad.JSONToBaseData(save));
    } catch (const Kiln::Error& error) {
        Debug::LogWarning(std::string("[Sync] The progress in the cloud can't be read: ") + error.what());
    }
    return copy;
}

std::int64_t CloudCopy::LastSaved() const { return Farm ? Farm->LastSaved.Value() : 0; }

} // namespace Quorvel::Tillwick
