#pragma once

#include "Kiln/controls/Toggle.h"
#include "Kiln/objects/SceneObject.h"
#include "Kiln/streams/Property.h"

namespace Kiln {
class Settings;
}

namespace Quorvel::Tillwick {

// The window with the Korean terms: a switch for each, one for all of them, and links to their whole texts.
class UIKoreaTOS : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(const Kiln::Settings& settings);
    static constexpr auto Injection = &UIKoreaTOS::Init;
    void OnStart() override;

    void SetAnswers(const std::vector<bool>& answers);
    const Kiln::Subject<std::vector<bool>> Answered;

private:
    std::vector<bool> Answers() const;
    void OnCheckAllValueChanged(bool isOn);
    void OnContinueClicked();
    void Close() { Object().Destroy(); }
    void OpenPage(const std::string& path);
    void Refresh();

    std::vector<Kiln::Ref<Kiln::Toggle>> _toggles; // in the order of KoreaConsentResults
    Kiln::Ref<Kiln::Toggle> _acceptAll;
    std::string _pages; // the address before their paths; without one there are no links
    const Kiln::Property<bool> _hasPages{false};
    const Kiln::Property<bool> _continueEnabled{false};
    const Kiln::Property<bool> _canClose{false}; // without an answer, as there is one already
};

} // namespace Quorvel::Tillwick
