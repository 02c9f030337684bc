#pragma once

#include "Kiln/tasks/Task.h"
#include "Quorvel.Kestrun/api/CloudSaveRecords.h"

#include <string>

namespace Quorvel::Kestrun {

// The progress that the backend stores for a player. It is one text, which only the game understands.
class ICloudSaveApi {
public:
    virtual ~ICloudSaveApi() = default;

    // To resolve a conflict is to put this progress in the place of the stored one, whatever that is.
    virtual Kiln::Task<SaveResponse> Save(std::string data, std::string deviceId, bool resolveConflict,
                                          std::string reason) = 0;
    virtual Kiln::Task<LoadResponse> Load(std::string deviceId) = 0;
    // Tells that this device has taken the stored progress.
    virtual Kiln::Task<ResolveResponse> Resolve(std::string deviceId) = 0;
    virtual Kiln::Task<FriendDataResponse> LoadFriendDataWithPublicId(std::string publicId) = 0;
    virtual Kiln::Task<FriendDataResponse> LoadFriendDataWithPlayFabId(std::string playFabId) = 0;
};

} // namespace Quorvel::Kestrun
