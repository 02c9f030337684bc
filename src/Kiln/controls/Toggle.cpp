/*
 * Keeps an on/off value, shows it as a mark, and reports its changes. A tap goes through SetIsOn,
 * which also switches off the rest of a group.
 */
#include "Kiln/controls/Toggle.h"

#include "Kiln/objects/Class.h"

namespace Kiln {

static const Listed<Toggle> listed;

void Toggle::Describe(ClassInfo& info) {
    Class<Toggle>(info)
        .Base<Selectable>()
        .Field("IsOn", &Toggle::_isOn)
        .Field("Mark", &Toggle::Mark)
        .Field("Group", &Toggle::Group)
        .Field("OnChanged", &Toggle::OnChanged)
        .Operation("SetIsOn", &Toggle::SetIsOn);
}

void Toggle::OnPointerClick(const PointerEvent&) {
    // A tap can't switch off a grouped toggle that is on; another toggle or a call of SetIsOn can.
    if (IsInteractable() && !(Group && _isOn)) SetIsOn(!_isOn);
}

void Toggle::SetIsOn(bool isOn) {
    if (_isOn == isOn) return;
    SetWithoutNotice(isOn);
    // The others report false before this one reports true.
    if (isOn && Group)
        for (Toggle* other : Group->GetAllInChildren<Toggle>())
            if (other != this && other->Group == Group) other->SetIsOn(false);
    OnChanged.Raise(isOn);
}

void Toggle::SetWithoutNotice(bool isOn) {
    _isOn = isOn;
    ShowMark();
}

void Toggle::ShowMark() {
    if (Mark) Mark->SetActive(_isOn);
}

} // namespace Kiln
