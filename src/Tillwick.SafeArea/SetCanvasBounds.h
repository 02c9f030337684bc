#pragma once

#include "Kiln/objects/Component.h"
#include "Kiln/objects/Ref.h"
#include "Kiln/objects/Transform.h"
#include "Tillwick.SafeArea/Insets.h"

namespace Quorvel {

// Keeps a panel clear of notches and rounded corners, even when the screen changes.
class SetCanvasBounds : public Kiln::Component {
public:
    // The edge from which the panel is moved. Stretch makes it as wide as the safe area.
    enum class Location { Left, Right, Stretch, Custom, Bottom, StretchWithoutBottom };

    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;
    void OnEnabled() override { Refresh(); }
    void OnFrame() override { Refresh(); }
    void OnDisabled() override;

    Location LocationInScreen = Location::Left;
    // Uses the larger of both margins on both sides.
    bool UniformHorizontalSafeZone = false;
    bool UniformVerticalSafeZone = false;
    Kiln::Ref<Kiln::SceneObject> Panel; // its own object if none is given

private:
    void Refresh();
    void Apply(const Insets& area, float screenWidth);

    Insets _lastArea; // the margins applied to the panel, in units of the canvas
    Kiln::Anchoring _saved;
};

} // namespace Quorvel
