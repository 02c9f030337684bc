#pragma once

#include "Kiln/controls/Button.h"
#include "Kiln/objects/SceneObject.h"

#include <vector>

namespace Quorvel {

// A button that shows a disclaimer and hides it again.
class DisclaimerToggle : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnStart() override;

    const Kiln::ReadOnlyProperty<bool>& IsDisclaimerEnabled() const { return _isEnabled; }
    void Hide();

private:
    void Apply(bool isEnabled);

    Kiln::Ref<Kiln::Button> _button;
    std::vector<Kiln::Ref<Kiln::SceneObject>> _onDisclaimerEnabled;  // shown with the disclaimer
    std::vector<Kiln::Ref<Kiln::SceneObject>> _onDisclaimerDisabled; // shown without it
    Kiln::Property<bool> _isEnabled{false};
};

} // namespace Quorvel
