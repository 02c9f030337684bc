#pragma once

#include "Quorvel.Kestrun/api/ICloudSaveApi.h"

namespace Quorvel::Kestrun {

class SessionAwareApiService;

class CloudSaveApi : public ICloudSaveApi {
public:
    explicit CloudSaveApi(SessionAwareApiService& apiService) : _apiService(apiService) {}

    Kiln::Task<SaveResponse> Save(std::string data, std::string deviceId, bool resolveConflict,
                                  std::string reason) override;
    Kiln::Task<LoadResponse> Load(std::string deviceId) override;
    Kiln::Task<ResolveResponse> Resolve(std::string deviceId) override;
    Kiln::Task<FriendDataResponse> LoadFriendDataWithPublicId(std::string publicId) override;
    Kiln::Task<FriendDataResponse> LoadFriendDataWithPlayFabId(std::string playFabId) override;

private:
    SessionAwareApiService& _apiService;
};

} // namespace Quorvel::Kestrun
