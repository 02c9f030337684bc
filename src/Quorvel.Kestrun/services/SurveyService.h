#pragma once

#include "Kiln/tasks/Task.h"

#include <string>

namespace Quorvel::Kestrun {

class SessionManager;
class SurveyApi;

// Knows whether the backend has a survey for the player. Asks again whenever the session changes.
class SurveyService {
public:
    SurveyService(SurveyApi& surveyApi, const SessionManager& sessionManager);

    bool IsSurveyAvailable() const { return _isSurveyAvailable; }
    const std::string& SurveyLink() const { return _surveyLink; }

    // Never fails: errors are logged.
    Kiln::Task<> RefreshSurvey();
    void Dispose();

private:
    SurveyApi& _surveyApi;
    const SessionManager& _sessionManager;
    bool _isSurveyAvailable = false;
    std::string _surveyLink;
    bool _disposed = false;
    Kiln::Subscription _session;
};

} // namespace Quorvel::Kestrun
