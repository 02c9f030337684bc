#include "Quorvel.Kestrun/api/CloudSaveApi.h"

#include "Quorvel.Kestrun/rest/ApiOutcome.h"
#include "Quorvel.Kestrun/rest/SessionAwareApiService.h"

namespace Quorvel::Kestrun {

using namespace std::chrono_literals;

namespace {

// Of all errors, only a conflict has a body worth reading: the stored save.
template <class Response> Response ReadConflict(const KestrunApiException& error) {
    return error.StatusCode == HttpStatus::Conflict ? ReadErrorBody<Response>(error)
                                                    : StatusOnly<Response>(error);
}

} // namespace

Kiln::Task<SaveResponse> CloudSaveApi::Save(std::string data, std::string deviceId, bool resolveConflict,
                                            std::string reason) {
    PostApiRequest request("/cloud-save/save");
    request.SetRequestBody({{"saveId", {}},
                            {"resolveConflict", resolveConflict},
                            {"data", std::move(data)},
                            {"deviceId", std::move(deviceId)},
                            {"reason", std::move(reason)}});
    return ReadOutcome<SaveResponse>(_apiService.ExecuteRequest(request, {1, 2, 15s}),
                                     "Exception caught at Save: ", ReadBody, ReadConflict);
}

Kiln::Task<LoadResponse> CloudSaveApi::Load(std::string deviceId) {
    PostApiRequest request("/cloud-save/load");
    request.SetRequestBody({{"deviceId", std::move(deviceId)}});
    return ReadOutcome<LoadResponse>(_apiService.ExecuteRequest(request, {2, 2, 10s}),
                                     "Exception caught at Load: ", ReadBody, ReadConflict);
}

Kiln::Task<ResolveResponse> CloudSaveApi::Resolve(std::string deviceId) {
    PostApiRequest request("/cloud-save/resolve");
    request.SetRequestBody({{"deviceId", std::move(deviceId)}});
    return ReadOutcome<ResolveResponse>(_apiService.ExecuteRequest(request, {1, 2, 5s}),
                                        "Exception caught at Resolve: ", StatusOnly);
}

Kiln::Task<FriendDataResponse> CloudSaveApi::LoadFriendDataWithPublicId(std::string publicId) {
    return ReadOutcome<FriendDataResponse>(
        _apiService.ExecuteRequest(GetApiRequest("/cloud-save/load/friend-by-public-id/{0}", {publicId}),
                                   {1, 2, 10s}),
        "Exception caught at LoadFriendDataWithPublicId: ");
}

Kiln::Task<FriendDataResponse> CloudSaveApi::LoadFriendDataWithPlayFabId(std::string playFabId) {
    return ReadOutcome<FriendDataResponse>(
        _apiService.ExecuteRequest(GetApiRequest("/cloud-save/load/friend/{0}", {playFabId}), {1, 2, 10s}),
        "Exception caught at LoadFriendDataWithPlayFabId: ");
}

} // namespace Quorvel::Kestrun
