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

// The backend sends the time when a survey ends under two names. Both are kept.
struct GetSurveyResponse {
    int ResponseStatus = 0;
    std::int64_t LastUpdatedAt = 0;
    std::string PlayerId;
    std::vector<std::string> SurveyConfiguration;
    std::string SurveyEndTimeCamelCase;
    std::string SurveyEndTimeSnakeCase;
    std::string SurveyId;
    std::string SurveyLink;
    std::int32_t SurveySecondsToEndTimeCamelCase = 0;
    std::int32_t SurveySecondsToEndTimeSnakeCase = 0;
    std::string SurveyType;

    static const Kiln::JsonTable<GetSurveyResponse>& JsonFields();
};

// The survey that the backend offers the player.
class SurveyApi {
public:
    explicit SurveyApi(SessionAwareApiService& apiService) : _apiService(apiService) {}

    Kiln::Task<GetSurveyResponse> GetSurvey();

private:
    SessionAwareApiService& _apiService;
};

} // namespace Quorvel::Kestrun
