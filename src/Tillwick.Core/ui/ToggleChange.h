#pragma once

#include "Kiln/objects/Event.h"
#include "Kiln/objects/SceneObject.h"

namespace Quorvel {

// Tells when a finger turns the toggle on the same object on, or off. Changes made by code don't count.
class ToggleChange : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;

    bool fireWhenToggledOn = true;
    Kiln::Event<> OnChange;
};

} // namespace Quorvel
