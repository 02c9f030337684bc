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

struct GiftData {
    std::string Id;
    std::string Type;
    std::int32_t Amount = 0;
    std::string Content;

    static const Kiln::JsonTable<GiftData>& JsonFields();
};

struct GetPendingGiftsResponse {
    int ResponseStatus = 0;
    std::vector<GiftData> Gifts;
};

struct ConsumeGiftsResponse {
    int ResponseStatus = 0;
};

// Gifts that the backend holds for the player.
class GiftApi {
public:
    explicit GiftApi(SessionAwareApiService& apiService) : _apiService(apiService) {}

    Kiln::Task<GetPendingGiftsResponse> GetPendingGifts();
    Kiln::Task<ConsumeGiftsResponse> ConsumeGifts(const std::vector<std::string>& giftIds);

private:
    SessionAwareApiService& _apiService;
};

} // namespace Quorvel::Kestrun
