/*
 * Switches two groups of objects against each other. Clicks and Hide both go through Apply, which
 * keeps the groups and the published state in step.
 */
#include "RxUi/DisclaimerToggle.h"

#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<DisclaimerToggle> listed;

void DisclaimerToggle::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<DisclaimerToggle>(info)
        .Field("_button", &DisclaimerToggle::_button)
        .Field("_onDisclaimerEnabled", &DisclaimerToggle::_onDisclaimerEnabled)
        .Field("_onDisclaimerDisabled", &DisclaimerToggle::_onDisclaimerDisabled)
        .Member("IsDisclaimerEnabled", &DisclaimerToggle::IsDisclaimerEnabled)
        .Operation("Hide", &DisclaimerToggle::Hide);
}

// Nothing is applied at the start, so the scene must begin in the state that false stands for:
// disclaimer hidden.
void DisclaimerToggle::OnStart() {
    _button->QuickTaps = Kiln::QuickTaps::First; // a quick second tap would hide the disclaimer
    Add(_button->OnClick.Raised().Subscribe([this](Kiln::NoValue) { Apply(!_isEnabled.Value()); }));
}

void DisclaimerToggle::Hide() {
    // Does nothing if the disclaimer is already hidden.
    if (_isEnabled.Value()) Apply(false);
}

void DisclaimerToggle::Apply(bool isEnabled) {
    for (const auto& object : _onDisclaimerEnabled)
        object->SetActive(isEnabled);
    for (const auto& object : _onDisclaimerDisabled)
        object->SetActive(!isEnabled);
    // Set last, so that whoever reacts to the change finds the objects already switched.
    _isEnabled.Set(isEnabled);
}

} // namespace Quorvel
