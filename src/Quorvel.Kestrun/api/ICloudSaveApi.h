#pragma once

#include "Kiln/tasks/Task.h"
#include "Quorvel.Kestrun/api/CloudSaveRecords.h"

#include <string>

namespace Quorvel::Kestrun {

// Stores the player's progress at the backend, as a text that only the game understands.
class ICloudSaveApi {
public:
    virtual ~ICloudSaveApi() = default;

    // With resolveConflict, this progress replaces the stored one, whatever that is.
    virtual Kiln::Task<SaveResponse> Save(std::string data, std::string deviceId, bool resolveConflict,
                                          std::string reason) = 0;
    virtual Kiln::Task<LoadResponse> Load(std::string deviceId) = 0;
    // Tells the backend that this device has taken over the stored progress.
    virtual Kiln::Task<ResolveResponse> Resolve(std::string deviceId) = 0;
    virtual Kiln::Task<FriendDataResponse> LoadFriendDataWithPublicId(std::string publicId) = 0;
    virtual Kiln::Task<FriendDataResponse> LoadFriendDataWithPlayFabId(std::string playFabId) = 0;
};

} // namespace Quorvel::Kestrun
