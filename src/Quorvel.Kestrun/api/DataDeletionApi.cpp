#include "Quorvel.Kestrun/api/DataDeletionApi.h"

#include "Quorvel.Kestrun/rest/ApiOutcome.h"
#include "Quorvel.Kestrun/rest/SessionAwareApiService.h"

namespace Quorvel::Kestrun {

const Kiln::JsonTable<GetStatusResponse>& GetStatusResponse::JsonFields() {
    static const auto table = Kiln::JsonTable<GetStatusResponse>()
                                  .Field("dsrId", &GetStatusResponse::DsrId)
                                  .Field("status", &GetStatusResponse::Status)
                                  .Field("createdAt", &GetStatusResponse::CreatedAt)
                                  .Field("email", &GetStatusResponse::Email);
    return table;
}

Kiln::Task<GetStatusResponse> DataDeletionApi::GetStatus() {
    return ReadOutcome<GetStatusResponse>(
        _apiService.ExecuteRequest(GetApiRequest("/privacy/dsr/status"), ThreeAttempts),
        "Exception caught at GetStatus: ");
}

Kiln::Task<CreateOrCancelDsrResponse> DataDeletionApi::CreateDsr(std::string email,
                                                                 std::optional<std::string> locale) {
    PostApiRequest request("/privacy/dsr/create-request");
    request.SetRequestBody({{"email", std::move(email)}, {"locale", Kiln::ToJson(locale)}});
    return ReadOutcome<CreateOrCancelDsrResponse>(_apiService.ExecuteRequest(request, ThreeAttempts),
                                                  "Exception caught at CreateDsr: ", StatusOnly);
}

Kiln::Task<CreateOrCancelDsrResponse> DataDeletionApi::CancelDsr() {
    return ReadOutcome<CreateOrCancelDsrResponse>(
        _apiService.ExecuteRequest(PostApiRequest("/privacy/dsr/cancel-request"), ThreeAttempts),
        "Exception caught at CancelDsr: ", StatusOnly);
}

} // namespace Quorvel::Kestrun
