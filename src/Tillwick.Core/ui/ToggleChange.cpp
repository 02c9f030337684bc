/*
 * Raises OnChange when a click on the object leaves its toggle in the wanted state.
 */
#include "Tillwick.Core/ui/ToggleChange.h"

#include "Kiln/controls/Toggle.h"
#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<ToggleChange> listed;

void ToggleChange::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<ToggleChange>(info)
        .Field("fireWhenToggledOn", &ToggleChange::fireWhenToggledOn)
        .Field("OnChange", &ToggleChange::OnChange);
}

void ToggleChange::OnCreated() {
    // The toggle gets each click before those who only listen.
    const Kiln::Ref<Kiln::Toggle> toggle(Get<Kiln::Toggle>());
    Add(PointerClicks(Object()).Subscribe([this, toggle](const Kiln::PointerEvent&) {
        // The toggle has already switched, so IsOn is the new state: with fireWhenToggledOn false,
        // the click that turns it off raises the event. A toggle that can't be used doesn't
        // switch, so its clicks are left out.
        if (toggle->IsInteractable() && toggle->IsOn() == fireWhenToggledOn) OnChange.Raise();
    }));
}

} // namespace Quorvel
