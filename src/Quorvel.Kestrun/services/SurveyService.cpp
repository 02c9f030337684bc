#include "Quorvel.Kestrun/services/SurveyService.h"

#include "Kiln/base/Text.h"
#include "Quorvel.Kestrun/api/community/SurveyApi.h"
#include "Quorvel.Kestrun/core/LoggerService.h"
#include "Quorvel.Kestrun/core/SessionManager.h"
#include "Quorvel.Kestrun/rest/HttpStatus.h"

namespace Quorvel::Kestrun {

SurveyService::SurveyService(SurveyApi& surveyApi, const SessionManager& sessionManager)
    : _surveyApi(surveyApi), _sessionManager(sessionManager),
      _session(sessionManager.SessionInfoChanged().StartWith(true).Subscribe(
          [this](bool) { (void)RefreshSurvey(); })) {}

Kiln::Task<> SurveyService::RefreshSurvey() {
    if (_disposed || !_sessionManager.IsLoggedIn() || _sessionManager.SessionExpired()) co_return;
    const auto request = _surveyApi.GetSurvey();
    co_await request.Completion();
    if (request.HasFailed()) {
        LoggerService::LogException("[SurveyService] Failed to load survey state", request.Error());
        co_return;
    }
    const GetSurveyResponse& answer = request.Get();
    _surveyLink = answer.SurveyLink;
    _isSurveyAvailable = answer.ResponseStatus == HttpStatus::OK && !Kiln::Trim(_surveyLink).empty();
}

void SurveyService::Dispose() {
    _disposed = true;
    _session.End();
}

} // namespace Quorvel::Kestrun
