/*
 * Keeps the Korean answers in the preferences, one number per term, and opens the window when a
 * required one is missing. The check at the start and the button in the settings share
 * RequestKoreaTosPopup, which saves the answers before passing them on.
 */
#include "Tillwick.General.Consent/KoreaTosPrompt.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Core/data/IPlayerPrefs.h"
#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.General.Consent/UIKoreaTOS.h"

#include <algorithm>

namespace Quorvel::Tillwick {

// The key contains the term's text. If that text changes, the saved answer is no longer found and
// reads as refused.
static std::string KeyOf(KoreaConsentResults term) { return "Korea_Tos_" + Kiln::EnumText(term); }

Kiln::Task<ConsentInfo::KoreaTerms> KoreaTosPrompt::CheckKoreaConsents() {
    const auto answers = GetValuesFromPlayerPrefs();
    if (EnoughKoreanTosActivated(answers)) co_return ConsentInfo::KoreaTerms{true, answers};
    // A required term is missing here, so SetAnswers leaves CanClose false and the window asks for
    // an answer.
    co_return co_await Kiln::FirstOf(RequestKoreaTosPopup());
}

Kiln::Stream<ConsentInfo::KoreaTerms> KoreaTosPrompt::RequestKoreaTosPopup() {
    auto& window = _instantiator.Instantiate("Windows/KoreaTOS");
    window.KeepAcrossScenes();
    auto& terms = *window.Get<UIKoreaTOS>();
    terms.SetAnswers(GetValuesFromPlayerPrefs());
    return terms.Answered.Map([this](const Answers& answers) {
        SetKoreanTosValues(answers);
        return ConsentInfo::KoreaTerms{false, answers};
    });
}

bool KoreaTosPrompt::EnoughKoreanTosActivated(const Answers& answers) {
    return std::ranges::all_of(Kiln::EnumValues<KoreaConsentResults>(), [&](KoreaConsentResults term) {
        // With all terms on except AdsConsent this holds; with another one off it doesn't.
        return term == KoreaConsentResults::AdsConsent || IsGranted(answers, term);
    });
}

KoreaTosPrompt::Answers KoreaTosPrompt::GetValuesFromPlayerPrefs() const {
    Answers answers;
    for (const auto term : Kiln::EnumValues<KoreaConsentResults>())
        answers[term] = _preferences.GetInt(KeyOf(term), 0) > 0;
    return answers;
}

void KoreaTosPrompt::SetKoreanTosValues(const Answers& answers) {
    for (const auto& [term, isOn] : answers)
        _preferences.SetInt(KeyOf(term), isOn);
    _preferences.Save();
}

} // namespace Quorvel::Tillwick
