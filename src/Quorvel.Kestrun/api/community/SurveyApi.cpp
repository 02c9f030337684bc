#include "Quorvel.Kestrun/api/community/SurveyApi.h"

#include "Quorvel.Kestrun/rest/ApiOutcome.h"
#include "Quorvel.Kestrun/rest/SessionAwareApiService.h"

namespace Quorvel::Kestrun {

const Kiln::JsonTable<GetSurveyResponse>& GetSurveyResponse::JsonFields() {
    static const auto table =
        Kiln::JsonTable<GetSurveyResponse>()
            .Field("last_updated_at", &GetSurveyResponse::LastUpdatedAt)
            .Field("player_id", &GetSurveyResponse::PlayerId)
            .Field("survey_configuration", &GetSurveyResponse::SurveyConfiguration)
            .Field("survey_endTime", &GetSurveyResponse::SurveyEndTimeCamelCase)
            .Field("survey_end_time", &GetSurveyResponse::SurveyEndTimeSnakeCase)
            .Field("survey_id", &GetSurveyResponse::SurveyId)
            .Field("survey_link", &GetSurveyResponse::SurveyLink)
            .Field("survey_seconds_to_endTime", &GetSurveyResponse::SurveySecondsToEndTimeCamelCase)
            .Field("survey_seconds_to_end_time", &GetSurveyResponse::SurveySecondsToEndTimeSnakeCase)
            .Field("survey_type", &GetSurveyResponse::SurveyType);
    return table;
}

Kiln::Task<GetSurveyResponse> SurveyApi::GetSurvey() {
    return ReadOutcome<GetSurveyResponse>(
        _apiService.ExecuteRequest(GetApiRequest("/survey/get"), {1, 0, std::chrono::seconds(5)}),
        "Exception at GetSurvey: ", ReadBody, ReadErrorBody);
}

} // namespace Quorvel::Kestrun
