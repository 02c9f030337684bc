#include "Tillwick.General.Consent/UIKoreaTOS.h"

#include "Kiln/base/ApplicationFacts.h"
#include "Kiln/base/Settings.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.General.Consent/KoreaTosPrompt.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<UIKoreaTOS> listed;

void UIKoreaTOS::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<UIKoreaTOS>(info)
        .Field("Toggles", &UIKoreaTOS::_toggles)
        .Field("AcceptAll", &UIKoreaTOS::_acceptAll)
        .Member("HasPages", &UIKoreaTOS::_hasPages)
        .Member("ContinueEnabled", &UIKoreaTOS::_continueEnabled)
        .Member("CanClose", &UIKoreaTOS::_canClose)
        .Operation("OnContinueClicked", &UIKoreaTOS::OnContinueClicked)
        .Operation("Close", &UIKoreaTOS::Close)
        .Operation("OpenPage", &UIKoreaTOS::OpenPage);
}

void UIKoreaTOS::Init(const Kiln::Settings& settings) {
    const std::string host = settings.Text("KoreanTermsHost", "");
    if (!host.empty()) _pages = "https://" + host;
    _hasPages.Set(!host.empty());
}

void UIKoreaTOS::SetAnswers(const std::vector<bool>& answers) {
    for (std::size_t i = 0; i < _toggles.size(); ++i)
        _toggles[i]->SetWithoutNotice(answers[i]);
    Refresh();
    _canClose.Set(_continueEnabled.Value());
}

void UIKoreaTOS::OnStart() {
    for (const auto& toggle : _toggles)
        Add(toggle->OnChanged.Raised().Subscribe([this](bool) { Refresh(); }));
    Add(_acceptAll->OnChanged.Raised().Subscribe([this](bool isOn) { OnCheckAllValueChanged(isOn); }));
}

std::vector<bool> UIKoreaTOS::Answers() const {
    std::vector<bool> answers;
    for (const auto& toggle : _toggles)
        answers.push_back(toggle->IsOn());
    return answers;
}

void UIKoreaTOS::OnCheckAllValueChanged(bool isOn) {
    for (const auto& toggle : _toggles)
        toggle->SetWithoutNotice(isOn);
    Refresh();
}

void UIKoreaTOS::Refresh() {
    const auto answers = Answers();
    _continueEnabled.Set(KoreaTosPrompt::EnoughKoreanTosActivated(answers));
    _acceptAll->SetWithoutNotice(std::ranges::find(answers, false) == answers.end());
}

void UIKoreaTOS::OnContinueClicked() {
    Answered.Publish(Answers());
    Close();
}

void UIKoreaTOS::OpenPage(const std::string& path) {
    Kiln::ApplicationFacts::Current().openLink(_pages + path);
}

} // namespace Quorvel::Tillwick
