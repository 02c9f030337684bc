#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Subscription.h"
#include "Tillwick.Game/engagement/survey/SurveyAnalytics.h"

namespace Kiln {
class ClassInfo;
}

namespace Quorvel::Tillwick {

class SurveyGameContext;
class UIState;
struct SurveyDefinition;
struct SurveyRunState;

// Opens the survey's popup for those who may be asked, and keeps what they made of it. It counts as shown
// once it is seen.
class SurveyPresenter : public Kiln::IDisposable {
public:
    static void Describe(Kiln::ClassInfo& info);
    SurveyPresenter(const SurveyDefinition& survey, const SurveyGameContext& context,
                    const SurveyAnalytics& analytics, SurveyRunState& runState, UIState& uiState)
        : _survey(survey), _context(context), _analytics(analytics), _runState(runState), _uiState(uiState) {}
    void Dispose() override { _commitWatchdog.End(); }

    bool IsPresenting() const;
    // Answers whether the popup has opened. Testers see it whoever they are.
    bool TryPresent(bool skipsEligibility = false);
    // The player sees the popup.
    void CommitExposure();
    // What he answers.
    void ClickSurveyLink();
    void Dismiss();

private:
    void OnCommitTimedOut() const;
    void Close() const;

    static constexpr double CommitTimeout = 1;

    const SurveyDefinition& _survey;
    const SurveyGameContext& _context;
    const SurveyAnalytics& _analytics;
    SurveyRunState& _runState;
    UIState& _uiState;
    SurveyExposure _exposure;
    bool _isExposureCommitted = false;
    Kiln::Subscription _commitWatchdog;
};

} // namespace Quorvel::Tillwick
