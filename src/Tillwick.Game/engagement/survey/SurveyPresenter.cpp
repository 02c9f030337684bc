#include "Tillwick.Game/engagement/survey/SurveyPresenter.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/analytics/GameAnalytics.h"
#include "Tillwick.Game/engagement/WebPages.h"
#include "Tillwick.Game/engagement/survey/SurveyDefinition.h"
#include "Tillwick.Game/engagement/survey/SurveyRunState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/offers/segments/SegmentationService.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.General.Consent/policy/AdConsentPolicyProvider.h"
#include "Tillwick.Max/IMaxSdkAdapter.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<SurveyPresenter> listed;

void SurveyPresenter::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SurveyPresenter>(info)
        .Operation("ClickSurveyLink", &SurveyPresenter::ClickSurveyLink)
        .Operation("Dismiss", &SurveyPresenter::Dismiss);
}

SurveyPresenter::SurveyPresenter(const SurveyDefinition& survey, const GameService& game, UIState& uiState,
                                 ISaveLoad& saveLoad, const AdConsentPolicyProvider& consent,
                                 const IMaxSdkAdapter& ads, SurveyRunState& runState,
                                 GameAnalytics& analytics, const SegmentationService& segments,
                                 const WebPages& pages)
    : _survey(survey), _game(game), _uiState(uiState), _saveLoad(saveLoad), _consent(consent), _ads(ads),
      _runState(runState), _analytics(analytics), _segments(segments), _pages(pages) {
    _subscriptions.Add(uiState.MenuOpen.Subscribe([this](const auto&) { _isExposureCommitted = false; }));
}

SurveyEligibilityInput SurveyPresenter::ReadEligibilityInput() const {
    const auto policy = _consent.Policy();
    return {.IsMainLocation = _game.IsMainLocation(),
            .Level = _game.Player.Level.Value(),
            .IsTutorialComplete = _game.UI->TutorialDone.Value(),
            .Policy = policy.HasValue() ? std::optional(policy.Value()) : std::nullopt,
            .AdCountryCode = _ads.CountryCode(),
            .History = ReadHistory(),
            .HasExposedThisRun = _runState.HasExposedThisRun,
            .WritesSuppressed = _saveLoad.SuppressPlayerWrites(),
            .NowUtc = _game.timeService.NowTicks()};
}

bool SurveyPresenter::IsPresenting() const { return _uiState.MenuOpen.Value() == Menu::Survey; }

void SurveyPresenter::TryPresent() {
    if (_game.ReloadingMain || _uiState.MenuOpen.Value() != Menu::None) return;
    if (SurveyEligibility::Evaluate(_survey, ReadEligibilityInput()) == SurveyBlockReason::None)
        _uiState.MenuOpen.Set(Menu::Survey);
}

void SurveyPresenter::CommitExposure() {
    if (!IsPresenting() || _isExposureCommitted) return;
    _isExposureCommitted = true;
    _runState.HasExposedThisRun = true;
    SaveHistory(ReadHistory().WithExposureCommitted(_game.timeService.NowTicks()));
    Track("Survey_Popup_Shown");
}

void SurveyPresenter::ClickSurveyLink() {
    if (!IsPresenting()) return;
    CommitExposure();
    SaveHistory(ReadHistory().WithLinkClicked());
    Track("Survey_Link_Clicked");
    Close();
    _pages.Open(_survey.SelectUrl(_game.Player.PurchasesMade.Value()), "TestPage.Survey");
}

void SurveyPresenter::Dismiss() {
    if (_isExposureCommitted) Track("Survey_Popup_Dismissed");
    Close();
}

void SurveyPresenter::Close() const {
    if (IsPresenting()) _uiState.MenuOpen.Set(Menu::None);
}

SurveyHistory SurveyPresenter::ReadHistory() const {
    const auto* history = _game.Player.SurveyHistoryById.Find(_survey.SurveyId);
    return history && *history ? **history : SurveyHistory::Empty;
}

void SurveyPresenter::SaveHistory(const SurveyHistory& history) const {
    _game.Player.SurveyHistoryById.Set(_survey.SurveyId, std::make_shared<SurveyHistory>(history));
    _saveLoad.Save(_game.Player, Consts::SaveReasonSurvey);
}

void SurveyPresenter::Track(const char* event) const {
    const bool hasPaid = _game.Player.PurchasesMade.Value() > 0;
    _analytics.TrackEvent(event, {{"Survey_ID", _survey.SurveyId},
                                  {"LTV_Bucket", _segments.CurrentSegment.Value()},
                                  {"Survey_Group", hasPaid ? "Depositor" : "Non_Depositor"}});
}

} // namespace Quorvel::Tillwick
