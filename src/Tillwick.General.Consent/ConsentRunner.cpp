#include "Tillwick.General.Consent/ConsentRunner.h"

#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.General.Consent/KoreaTosPrompt.h"
#include "Tillwick.General.Consent/TosPrompt.h"
#include "Tillwick.General.Consent/cmp/SavedCmpChoice.h"

namespace Quorvel::Tillwick {

Kiln::Task<> ConsentRunner::Setup() { _state = _savedChoice.RestoreIfCmpFailed(co_await _platform.Setup()); }

Kiln::Task<> ConsentRunner::CheckConsents(int acceptedVersion) {
    try {
        Publish(co_await Ask(acceptedVersion));
    } catch (const std::exception& error) {
        Debug::LogException(NonFatalException(std::string("Error in consent checks: ") + error.what(),
                                              std::current_exception()));
        _consentInfo.SetAndNotify(
            {.Regulation = _state.Regulation,
             .ConsentResults = {.CmpRequired = _state.CmpNeededForRegion, .UserNoResponse = true}});
    }
}

Kiln::Task<ConsentInfo> ConsentRunner::Ask(int acceptedVersion) {
    Tillwick::ConsentInfo info{.Regulation = _state.Regulation,
                               .Att = true}; // this device doesn't ask for it
    if (info.Regulation == RegulationType::PIPA) {
        if (!KoreaTosPrompt::EnoughKoreanTosActivated(_koreanTerms.Answers())) {
            co_await Kiln::Signal(_koreanTerms.Ask());
            _platform.UpdateAdPersonalizationTcfConsent(_koreanTerms.AdsConsent());
        }
        info.KoreaAdsConsent = _koreanTerms.AdsConsent();
    } else {
        co_await _terms.CheckTos(acceptedVersion);
        info.ConsentResults = co_await _banner.CheckConsents(_state);
    }
    co_return info;
}

void ConsentRunner::Publish(const Tillwick::ConsentInfo& info) {
    if (!_state.RestoredFromSavedChoice) _savedChoice.Save(info.Regulation, info.ConsentResults.Categories);
    _consentInfo.SetAndNotify(info);
}

bool ConsentRunner::CanShowCmp() const {
    if (_state.Regulation == RegulationType::PIPA) return true; // its terms are the game's own
    const bool isAmerican = _state.Regulation == RegulationType::CCPA;
    return (isAmerican || IsGdprRegulation(_state.Regulation)) && !_state.RestoredFromSavedChoice;
}

// Whoever leaves without an answer changes nothing.
void ConsentRunner::ShowCmpFromSettings() {
    if (_state.Regulation == RegulationType::PIPA) {
        _change = _koreanTerms.Ask().Subscribe([this](bool) {
            auto info = _consentInfo.Value();
            info.KoreaAdsConsent = _koreanTerms.AdsConsent();
            _platform.UpdateAdPersonalizationTcfConsent(info.KoreaAdsConsent);
            Publish(info);
        });
        return;
    }
    _change = _platform.LoadPreferenceCenter().Subscribe([this](const ConsentCategories& answer) {
        auto info = _consentInfo.Value();
        info.ConsentResults = {.CmpRequired = _state.CmpNeededForRegion, .Categories = answer};
        Publish(info);
    });
}

} // namespace Quorvel::Tillwick
