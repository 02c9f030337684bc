/*
 * Drives the window in which players accept the Korean terms. SetAnswers fills the switches from
 * saved answers, and each change then runs through Refresh, which works out the state of Continue
 * and of the switch for all terms. OnContinueClicked publishes the answers, which KoreaTosPrompt
 * saves.
 */
#include "Tillwick.General.Consent/UIKoreaTOS.h"

#include "Kiln/base/Settings.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Game/engagement/WebPages.h"
#include "Tillwick.General.Consent/KoreaTosPrompt.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIKoreaTOS> listed;

void UIKoreaTOS::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIKoreaTOS>(info)
        .Field("Toggles", &UIKoreaTOS::_toggles)
        .Field("AcceptAll", &UIKoreaTOS::_acceptAll)
        .Member("ContinueEnabled", &UIKoreaTOS::_continueEnabled)
        .Member("CanClose", &UIKoreaTOS::_canClose)
        .Operation("OnContinueClicked", &UIKoreaTOS::OnContinueClicked)
        .Operation("Close", &UIKoreaTOS::Close)
        .Operation("OpenKoreanTos", &UIKoreaTOS::OpenKoreanTos)
        .Operation("OpenKoreanPersonalInformation", &UIKoreaTOS::OpenKoreanPersonalInformation)
        .Operation("OpenKoreanPrivacyPolicy", &UIKoreaTOS::OpenKoreanPrivacyPolicy)
        .Operation("OpenKoreanOverseasTransfer", &UIKoreaTOS::OpenKoreanOverseasTransfer)
        .Operation("OpenKoreanThirdParty", &UIKoreaTOS::OpenKoreanThirdParty);
}

void UIKoreaTOS::SetAnswers(const ConsentAnswers<KoreaConsentResults>& answers) {
    // A switch's position is cast to the enum, so reordering either one would attach answers to
    // the wrong terms.
    for (std::size_t i = 0; i < _toggles.size(); ++i)
        _toggles[i]->SetWithoutNotice(IsGranted(answers, static_cast<KoreaConsentResults>(i)));
    Refresh();
    // Has to follow Refresh, which updates _continueEnabled. It is set only here, from the saved
    // answers, so turning switches on later doesn't make the window closable.
    _canClose.Set(_continueEnabled.Value());
}

void UIKoreaTOS::OnStart() {
    for (const auto& toggle : _toggles)
        Add(toggle->OnChanged.Raised().Subscribe([this](bool) { Refresh(); }));
    Add(_acceptAll->OnChanged.Raised().Subscribe([this](bool isOn) { OnCheckAllValueChanged(isOn); }));
}

ConsentAnswers<KoreaConsentResults> UIKoreaTOS::Answers() const {
    ConsentAnswers<KoreaConsentResults> answers;
    for (std::size_t i = 0; i < _toggles.size(); ++i)
        answers[static_cast<KoreaConsentResults>(i)] = _toggles[i]->IsOn();
    return answers;
}

void UIKoreaTOS::OnCheckAllValueChanged(bool isOn) {
    // Changes the switches without notice, so that Refresh runs once at the end and not after each
    // switch.
    for (const auto& toggle : _toggles)
        toggle->SetWithoutNotice(isOn);
    Refresh();
}

void UIKoreaTOS::Refresh() {
    // If only the term about ads is off, Continue is enabled while the switch for all terms stays
    // off.
    _continueEnabled.Set(KoreaTosPrompt::EnoughKoreanTosActivated(Answers()));
    _acceptAll->SetWithoutNotice(
        std::ranges::all_of(_toggles, [](const auto& toggle) { return toggle->IsOn(); }));
}

void UIKoreaTOS::OnContinueClicked() {
    // Publishes before closing, because Close destroys the object that this component belongs to.
    Answered.Publish(Answers());
    Close();
}

void UIKoreaTOS::OpenPage(const char* path) {
    const auto host = _settings->Text("KoreanTermsHost", "");
    // Without a configured host, passes an empty address and not one that lacks its host.
    _pages->Open(host.empty() ? "" : "https://" + host + path, "TestPage.Terms");
}

} // namespace Quorvel::Tillwick
