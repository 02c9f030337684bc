#pragma once

#include "Kiln/controls/Toggle.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.General.Consent/core/ConsentAnswers.h"

namespace Kiln {
class Settings;
}

namespace Quorvel::Tillwick {

class WebPages;

// The window with the Korean terms: a switch for each, one for all of them, and links to their whole texts.
class UIKoreaTOS : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

    void SetAnswers(const ConsentAnswers<KoreaConsentResults>& answers);
    const Kiln::Subject<ConsentAnswers<KoreaConsentResults>> Answered;

private:
    ConsentAnswers<KoreaConsentResults> Answers() const;
    void OnCheckAllValueChanged(bool isOn);
    void OnContinueClicked();
    void Close() { Object().Destroy(); }
    void Refresh();

    void OpenPage(const char* path);
    void OpenKoreanTos() { OpenPage("/legal/ko/terms/"); }
    void OpenKoreanPersonalInformation() { OpenPage("/legal/ko/privacy/#collection"); }
    void OpenKoreanPrivacyPolicy() { OpenPage("/legal/ko/privacy/"); }
    void OpenKoreanOverseasTransfer() { OpenPage("/legal/ko/addendum/#transfer"); }
    void OpenKoreanThirdParty() { OpenPage("/legal/ko/addendum/#third-party"); }

    Kiln::Need<const Kiln::Settings> _settings{*this};
    Kiln::Need<const WebPages> _pages{*this};
    std::vector<Kiln::Ref<Kiln::Toggle>> _toggles; // in the order of KoreaConsentResults
    Kiln::Ref<Kiln::Toggle> _acceptAll;
    Kiln::Property<bool> _continueEnabled{false};
    Kiln::Property<bool> _canClose{false}; // whether the window can be closed without a new answer
};

} // namespace Quorvel::Tillwick
