/*
 * Fetches the player's pending gifts and reports gifts as consumed, passing LogError to
 * ReadOutcome for both. The ids in the fetched GiftData are what ConsumeGifts takes. A refused
 * request comes back as a response that carries just its status.
 */
#include "Quorvel.Kestrun/api/community/GiftApi.h"

#include "Kiln/base/Format.h"
#include "Quorvel.Kestrun/rest/ApiOutcome.h"
#include "Quorvel.Kestrun/rest/SessionAwareApiService.h"

namespace Quorvel::Kestrun {

namespace {

GetPendingGiftsResponse ReadGifts(const APIResponse& answer) {
    return {answer.ResponseStatus, Kiln::FromJson<std::vector<GiftData>>(Kiln::Json::Parse(answer.Response))};
}

// Logs the status name and the message before the result is cut down to the status, since the
// caller no longer sees the message.
ConsumeGiftsResponse ReadConsumeError(const KestrunApiException& error) {
    LoggerService::Log(
        Kiln::Format("Error in ConsumeGifts: {0} / {1}", HttpStatus::Name(error.StatusCode), error.what()));
    return StatusOnly<ConsumeGiftsResponse>(error);
}

} // namespace

const Kiln::JsonTable<GiftData>& GiftData::JsonFields() {
    static const auto table = Kiln::JsonTable<GiftData>()
                                  .Field("Id", &GiftData::Id)
                                  .Field("Type", &GiftData::Type)
                                  .Field("Amount", &GiftData::Amount)
                                  .Field("Content", &GiftData::Content);
    return table;
}

Kiln::Task<GetPendingGiftsResponse> GiftApi::GetPendingGifts() {
    // After an error StatusOnly leaves the list unfilled, so check the status before taking an
    // empty list to mean that there are no gifts.
    return ReadOutcome<GetPendingGiftsResponse>(
        _apiService.ExecuteRequest(GetApiRequest("/gifts/"), ThreeAttempts),
        "Exception caught at GetPendingGifts: ", ReadGifts, StatusOnly, LoggerService::LogError);
}

Kiln::Task<ConsumeGiftsResponse> GiftApi::ConsumeGifts(const std::vector<std::string>& giftIds) {
    PostApiRequest request("/gifts/consume");
    request.SetRequestBody({{"giftIds", Kiln::ToJson(giftIds)}});
    return ReadOutcome<ConsumeGiftsResponse>(_apiService.ExecuteRequest(request, ThreeAttempts),
                                             "Exception caught at ConsumeGifts: ", StatusOnly,
                                             ReadConsumeError, LoggerService::LogError);
}

} // namespace Quorvel::Kestrun
