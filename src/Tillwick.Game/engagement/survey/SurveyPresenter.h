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

// Opens the survey's popup for players who may be asked, and saves their reaction. The popup only counts as
// shown once it has been drawn.
class SurveyPresenter : public Kiln::IDisposable {
public:
    static void Describe(Kiln::ClassInfo& info);
    SurveyPresenter(const SurveyDefinition& survey, SurveyGameContext& context,
                    const SurveyAnalytics& analytics, SurveyRunState& runState, UIState& uiState)
        : _survey(survey), _context(context), _analytics(analytics), _runState(runState), _uiState(uiState) {}
    void Dispose() override { _commitWatchdog.End(); }

    bool IsPresenting() const;
    // Returns whether the popup has opened. Testers can skip the eligibility check.
    bool TryPresent(bool skipsEligibility = false);
    // To be called when the player sees the popup.
    void CommitExposure();
    // The player's answers.
    void ClickSurveyLink();
    void Dismiss();

private:
    void OnCommitTimedOut() const;
    void Close() const;

    static constexpr double CommitTimeout = 1;

    const SurveyDefinition& _survey;
    SurveyGameContext& _context;
    const SurveyAnalytics& _analytics;
    SurveyRunState& _runState;
    UIState& _uiState;
    SurveyExposure _exposure;
    bool _isExposureCommitted = false;
    Kiln::Subscription _commitWatchdog;
};

} // namespace Quorvel::Tillwick
