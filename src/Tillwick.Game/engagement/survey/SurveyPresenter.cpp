#include "Tillwick.Game/engagement/survey/SurveyPresenter.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/engagement/survey/SurveyDefinition.h"
#include "Tillwick.Game/engagement/survey/SurveyGameContext.h"
#include "Tillwick.Game/engagement/survey/SurveyRunState.h"
#include "Tillwick.Game/ui/UIState.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<SurveyPresenter> listed;

using namespace SurveyAnalyticsEvents;

void SurveyPresenter::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SurveyPresenter>(info)
        .Operation("ClickSurveyLink", &SurveyPresenter::ClickSurveyLink)
        .Operation("Dismiss", &SurveyPresenter::Dismiss);
}

bool SurveyPresenter::IsPresenting() const { return _uiState.MenuOpen.Value() == Menu::Survey; }

bool SurveyPresenter::TryPresent(bool skipsEligibility) {
    if (_context.IsReloadingMain() || _uiState.MenuOpen.Value() != Menu::None) return false;
    const auto input = _context.ReadEligibilityInput(_survey, _runState.HasExposedThisRun);
    if (!skipsEligibility && SurveyEligibility::Evaluate(_survey, input) != SurveyBlockReason::None)
        return false;
    _exposure = {_survey.SurveyId, "", GroupFor(_context.PurchasesMade())};
    _isExposureCommitted = false;
    _commitWatchdog = Kiln::Timer(CommitTimeout, Kiln::MainThreadUnscaled()).Subscribe([this](std::int64_t) {
        OnCommitTimedOut();
    });
    _uiState.MenuOpen.Set(Menu::Survey);
    return IsPresenting();
}

void SurveyPresenter::OnCommitTimedOut() const {
    if (!IsPresenting() || _isExposureCommitted) return;
    Debug::LogWarningFormat("[Survey] popup not visible within {0:0.#} s, closing without writes",
                            CommitTimeout);
    Close();
}

void SurveyPresenter::CommitExposure() {
    if (!IsPresenting() || _isExposureCommitted) return;
    _isExposureCommitted = true;
    _runState.MarkExposed();
    const auto history = _context.ReadHistory(_survey.SurveyId);
    _context.SaveHistory(_survey.SurveyId, history.WithExposureCommitted(_context.NowUtc()));
    _exposure.LtvBucket = _analytics.CurrentLtvBucket();
    _analytics.Track(ShownEvent, _exposure);
}

void SurveyPresenter::ClickSurveyLink() {
    if (!IsPresenting()) return;
    CommitExposure();
    _context.SaveHistory(_survey.SurveyId, _context.ReadHistory(_survey.SurveyId).WithLinkClicked());
    _analytics.Track(LinkClickedEvent, _exposure);
    Close();
    _context.OpenUrl(_survey.SelectUrl(_context.PurchasesMade()));
}

void SurveyPresenter::Dismiss() {
    if (IsPresenting() && _isExposureCommitted) _analytics.Track(DismissedEvent, _exposure);
    Close();
}

void SurveyPresenter::Close() const {
    if (IsPresenting()) _uiState.MenuOpen.Set(Menu::None);
}

} // namespace Quorvel::Tillwick
