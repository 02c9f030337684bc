#include "Quorvel.Kestrun/api/community/PromoCodeApi.h"

#include "Quorvel.Kestrun/rest/ApiOutcome.h"
#include "Quorvel.Kestrun/rest/SessionAwareApiService.h"

namespace Quorvel::Kestrun {

using Kiln::JsonTable;

const JsonTable<PromoCodePrize>& PromoCodePrize::JsonFields() {
    static const auto table = JsonTable<PromoCodePrize>()
                                  .Field("id", &PromoCodePrize::Id)
                                  .Field("name", &PromoCodePrize::Name)
                                  .Field("quantity", &PromoCodePrize::Quantity);
    return table;
}

const JsonTable<RedeemPromoCodeResponse>& RedeemPromoCodeResponse::JsonFields() {
    static const auto table = JsonTable<RedeemPromoCodeResponse>()
                                  .Field("resultType", &RedeemPromoCodeResponse::ResultType)
                                  .Field("success", &RedeemPromoCodeResponse::Success)
                                  .Field("prizes", &RedeemPromoCodeResponse::Prizes)
                                  .Field("giftId", &RedeemPromoCodeResponse::GiftId);
    return table;
}

Kiln::Task<RedeemPromoCodeResponse> PromoCodeApi::RedeemPromoCode(std::string code) {
    PostApiRequest request("/promocodes/redeem");
    request.SetRequestBody({{"code", std::move(code)}});
    return ReadOutcome<RedeemPromoCodeResponse>(
        _apiService.ExecuteRequest(request, {3, 2, std::chrono::seconds(5)}),
        "Exception caught at RedeemPromoCode: ", ReadBody, ReadErrorBody, LoggerService::LogError);
}

} // namespace Quorvel::Kestrun
