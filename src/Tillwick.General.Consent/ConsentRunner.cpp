/*
 * Runs the consent flow from start to published result. Setup lets CmpPrompt find the regulation
 * and must finish before CheckConsents, which chooses its prompts by it. CheckConsents gathers
 * answers through Ask, saves the platform's choice and publishes. Changes made in the settings
 * start from the last published value and end in the same Publish.
 */
#include "Tillwick.General.Consent/ConsentRunner.h"

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.General.Consent/KoreaTosPrompt.h"
#include "Tillwick.General.Consent/TosPrompt.h"
#include "Tillwick.General.Consent/cmp/CmpPrompt.h"
#include "Tillwick.General.Consent/cmp/SavedCmpChoice.h"

namespace Quorvel::Tillwick {

Kiln::Task<> ConsentRunner::Setup() {
    // If the platform's setup throws, CmpInfo keeps its old value, so Ready isn't set and the next
    // call tries again.
    if (_cmpPrompt.CmpInfo().Ready) co_return;
    try {
        co_await _cmpPrompt.Setup();
    } catch (const std::exception&) {
        ReportCaught("CMP setup failed: ");
    }
}

RegulationType ConsentRunner::Regulation() const { return _cmpPrompt.CmpInfo().Regulation; }

Kiln::Task<> ConsentRunner::CheckConsents(int acceptedVersion) {
    try {
        const auto info = co_await Ask(acceptedVersion);
        SaveChoice(info);
        Publish(info);
    } catch (const std::exception&) {
        ReportCaught("Error in consent checks: ");
        // Publishes even after an error, so that whoever waits for ConsentsReady can go on. The
        // result carries no categories and counts as unanswered, and nothing is saved.
        Publish({.Regulation = Regulation(),
                 .ConsentResults = {.CmpRequired = _cmpPrompt.CmpInfo().CmpNeededForRegion,
                                    .UserNoResponse = true}});
    }
}

Kiln::Task<ConsentInfo> ConsentRunner::Ask(int acceptedVersion) {
    Tillwick::ConsentInfo info{.Regulation = Regulation(), .Att = true}; // tracking needs no permission here
    // Korean players see only their own terms. The others accept the terms of service first and
    // then get the platform's banner, if it is due.
    if (KoreanConsentRequiredForRegion()) {
        info.KoreaResult = co_await _koreanTerms.CheckKoreaConsents();
        // Cached answers were already passed to the platform when the player gave them.
        if (!info.KoreaResult.IsFromCache) TellPlatform(info.KoreaResult);
    } else {
        co_await _terms.CheckTos(acceptedVersion);
        info.ConsentResults = co_await _cmpPrompt.CheckConsents();
    }
    co_return info;
}

// Copies the answer about ads into the platform, for partners that read it there.
void ConsentRunner::TellPlatform(const Tillwick::ConsentInfo::KoreaTerms& answer) {
    _platform.UpdateAdPersonalizationTcfConsent(
        IsGranted(answer.ConsentCategories, KoreaConsentResults::AdsConsent),
        {ChangeReason::PreferenceCenterEdit});
}

void ConsentRunner::SaveChoice(const Tillwick::ConsentInfo& info) {
    const auto& [_, hasNoAnswer, categories] = info.ConsentResults;
    // Keeps the earlier save when there is nothing new to store: either the platform failed and
    // the choice came from that save, or the player didn't answer.
    if (_cmpPrompt.CmpInfo().RestoredFromSavedChoice || hasNoAnswer) return;
    _savedChoice.Save(info.Regulation, categories);
}

void ConsentRunner::Publish(Tillwick::ConsentInfo info) {
    // The flag is set on the copy here and nowhere else in this class, so a result from Ask isn't
    // ready until it is published.
    info.ConsentsReady = true;
    _consentInfo.SetAndNotify(info);
}

// A platform that has failed has no pages to show.
bool ConsentRunner::CmpRequiredForRegion() const {
    const bool canChoose = IsCcpaRegulation(Regulation()) || IsGdprRegulation(Regulation());
    return canChoose && !_cmpPrompt.CmpInfo().RestoredFromSavedChoice;
}

void ConsentRunner::ShowCmpFromSettings() {
    // There is one subscription for both kinds of pages, so opening them again replaces the
    // earlier one.
    _change = KoreanConsentRequiredForRegion()
                  ? _koreanTerms.RequestKoreaTosPopup().Subscribe(
                        [this](const auto& answer) { TakeKoreanTerms(answer); })
                  : _cmpPrompt.ShowCmpFromSettings().Subscribe(
                        [this](const auto& answer) { TakeSettingsChoice(answer); });
}

void ConsentRunner::TakeKoreanTerms(const Tillwick::ConsentInfo::KoreaTerms& answer) {
    // Starts from the published value, so that only the Korean part changes.
    auto info = _consentInfo.Value();
    info.KoreaResult = answer;
    TellPlatform(answer);
    Publish(info);
}

void ConsentRunner::TakeSettingsChoice(const Tillwick::ConsentInfo::Result& answer) {
    // Returning here leaves both the published and the saved answers as they were.
    if (answer.UserNoResponse)
        return Debug::LogWarning("[Consents] CMP settings result discarded (null current, no response, or "
                                 "null categories)");
    auto info = _consentInfo.Value();
    info.ConsentResults = answer;
    SaveChoice(info);
    Publish(info);
}

} // namespace Quorvel::Tillwick
