#pragma once

#include "Kiln/canvas/View.h"
#include "Kiln/objects/SceneObject.h"

namespace Kiln {

// Shows the part of the world around its object: the farm, or whatever stands on no canvas.
class Camera : public Component {
public:
    static void Describe(ClassInfo& info);

    void OnEnabled() override;
    void OnDisabled() override;

    // All active ones, and the one that shows what no other one asks for, or null.
    static const std::vector<Camera*>& Active();
    static Camera* Main();

    View GetView() const;

    // Screen points are in pixels, viewport points in shares of the screen; both keep the world's depth.
    Vector3 ScreenToWorld(Vector3 screen) const;
    Vector3 WorldToViewport(Vector3 world) const;
    Vector3 ViewportToWorld(Vector3 viewport) const;

    Vector2 Area = designSize; // always seen whole
    int Order = 0;             // higher ones are drawn later, and a camera before a canvas of the same order
    // What it shows, with everything below. Without any it is the main camera.
    std::vector<Ref<SceneObject>> Shows;
};

} // namespace Kiln
