#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.SafeArea/Insets.h"

namespace Quorvel {

// Keeps a panel of the user interface away from notches and rounded corners.
class SetCanvasBounds : public Kiln::Component {
public:
    enum class Location { Left, Right, Stretch, Custom, Bottom, StretchWithoutBottom };

    static void Describe(Kiln::ClassInfo& info);
    void OnCreated() override;
    void OnEnabled() override { Refresh(); }
    void OnFrame() override { Refresh(); }
    void OnDisabled() override;

    Location LocationInScreen = Location::Left;
    bool UniformHorizontalSafeZone = false; // both sides as wide as the wider one
    bool UniformVerticalSafeZone = false;
    Kiln::Ref<Kiln::SceneObject> Panel;

private:
    void Refresh();
    void Apply(const Insets& area);
    float PixelsPerUnit() const;

    Insets _lastArea;                // as applied, in units of the canvas
    Kiln::Vector2 _anchoredPosition; // the panel's own placement
    Kiln::Vector2 _anchorMin;
    Kiln::Vector2 _anchorMax;
};

} // namespace Quorvel
