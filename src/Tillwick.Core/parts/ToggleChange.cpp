#include "Kiln/controls/Toggle.h"
#include "Kiln/objects/Class.h"

namespace Quorvel {

namespace {

// Raises an event when the player has switched the toggle on the same object on, or off. Changes by code
// don't count.
class ToggleChange : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info) {
        Kiln::Class<ToggleChange>(info)
            .Field("fireWhenToggledOn", &ToggleChange::fireWhenToggledOn)
            .Field("OnChange", &ToggleChange::OnChange);
    }
    void OnCreated() override {
        const auto& toggle = *Get<Kiln::Toggle>(); // has already switched when the subscriber runs
        Add(PointerClicks(Object()).Subscribe([this, &toggle](const Kiln::PointerEvent&) {
            if (toggle.IsInteractable() && toggle.IsOn() == fireWhenToggledOn) OnChange.Raise();
        }));
    }

private:
    bool fireWhenToggledOn = true;
    Kiln::Event<> OnChange;
};

const Kiln::Listed<ToggleChange> listed;

} // namespace

} // namespace Quorvel
