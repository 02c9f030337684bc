#pragma once

#include "Kiln/tasks/Task.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Kiln {
template <class T> class JsonTable;
}

namespace Quorvel::Kestrun {

class SessionAwareApiService;

enum class PromoCodeValidationResultType {
    Unknown,
    CodeValid,
    CodeInvalid,
    CodeInactive,
    CodeExpired,
    CodeLimitReached,
    MultipleUsersFound,
    UserIneligible,
    AlreadyGiven,
    UserInfoNotFound,
    ServiceUnavailable,
    OncePerLifetimeViolated,
    InvalidUserPlatform,
    None
};

struct PromoCodePrize {
    std::string Id;
    std::string Name;
    std::int32_t Quantity = 0;

    static const Kiln::JsonTable<PromoCodePrize>& JsonFields();
};

struct RedeemPromoCodeResponse {
    int ResponseStatus = 0;
    PromoCodeValidationResultType ResultType = PromoCodeValidationResultType::Unknown;
    bool Success = false;
    std::vector<PromoCodePrize> Prizes;
    std::string GiftId;

    static const Kiln::JsonTable<RedeemPromoCodeResponse>& JsonFields();
};

// Codes that players type in for a prize.
class PromoCodeApi {
public:
    explicit PromoCodeApi(SessionAwareApiService& apiService) : _apiService(apiService) {}

    Kiln::Task<RedeemPromoCodeResponse> RedeemPromoCode(std::string code);

private:
    SessionAwareApiService& _apiService;
};

} // namespace Quorvel::Kestrun
