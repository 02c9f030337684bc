/*
 * Stands between the survey and the rest of the game. Reading gathers the player, the interface,
 * consent, ads and the save into one input for SurveyEligibility, which then needs none of these
 * services itself. Writing replaces the player's history for one survey and saves the game. The
 * history is stored under the survey's id, so reading and saving must use the same id.
 */
#include "Tillwick.Game/engagement/survey/SurveyGameContext.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Format.h"
#include "Kiln/base/Text.h"
#include "Tillwick.Ads/IAdCountryProvider.h"
#include "Tillwick.Core/Consts.h"
#include "Tillwick.Game/engagement/WebPages.h"
#include "Tillwick.Game/engagement/survey/SurveyDefinition.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/save/ISaveLoad.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.General.Consent/policy/AdConsentPolicyProvider.h"

namespace Quorvel::Tillwick {

// Tells testers which parts of the policy led to the answer about tracking.
static std::string TrackingSource(const std::optional<AdConsentPolicy>& policy) {
    if (!policy) return "no consent policy yet";
    return Kiln::Format("att={0} reg={1} adUserData={2}", policy->Att, Kiln::EnumText(policy->Regulation),
                        policy->AdUserData);
}

Kiln::DateTime SurveyGameContext::NowUtc() const { return _game.timeService.NowUTC(); }
int SurveyGameContext::PurchasesMade() const { return _game.Player.PurchasesMade.Value(); }
bool SurveyGameContext::IsMainLocation() const { return _game.IsMainLocation(); }
bool SurveyGameContext::IsReloadingMain() const { return _game.ReloadingMain; }

// The caller supplies whether the survey was already shown in this run, because the saved history
// doesn't tell runs apart.
SurveyEligibilityInput SurveyGameContext::ReadEligibilityInput(const SurveyDefinition& survey,
                                                               bool hasExposedThisRun) const {
    const auto answer = _consent.Policy();
    // A missing answer becomes an empty optional, which IsTrackingAllowed treats as a no and
    // TrackingSource words as "no consent policy yet".
    const auto policy = answer.HasValue() ? std::optional(answer.Value()) : std::nullopt;
    // Read once, so that the country and the note about its source below describe the same value.
    const auto country = _ads.CountryCode();
    // The names must stay in the order of the fields in SurveyEligibilityInput, or this doesn't
    // compile.
    return {.IsMainLocation = IsMainLocation(),
            .Level = _game.Player.Level.Value(),
            .IsTutorialComplete = _game.UI->TutorialDone.Value(),
            .IsTrackingAllowed = SurveyEligibility::IsTrackingAllowed(policy),
            .AdCountryCode = country,
            .History = ReadHistory(survey.SurveyId),
            .HasExposedThisRun = hasExposedThisRun,
            .WritesSuppressed = _saveLoad.SuppressPlayerWrites(),
            .NowUtc = NowUtc(),
            .AdCountrySource = Kiln::Trim(country).empty() ? "MAX, not reported yet" : "MAX",
            .TrackingSource = TrackingSource(policy)};
}

SurveyHistory SurveyGameContext::ReadHistory(const std::string& surveyId) const {
    const auto* history = _game.Player.SurveyHistoryById.Find(surveyId);
    // Covers both a survey without an entry and an entry that holds null. The caller gets a copy,
    // so changing it has no effect until SaveHistory.
    return history && *history ? **history : SurveyHistory::Empty;
}

void SurveyGameContext::SaveHistory(const std::string& surveyId, const SurveyHistory& history) {
    // Stores a new object instead of changing the old one, which the dictionary holds as const and
    // others may share.
    _game.Player.SurveyHistoryById.Set(surveyId, std::make_shared<SurveyHistory>(history));
    _saveLoad.Save(_game.Player, Consts::SaveReasonSurvey);
}

void SurveyGameContext::OpenUrl(const std::string& address) const { _pages.Open(address, "TestPage.Survey"); }

} // namespace Quorvel::Tillwick
