#pragma once

#include "Kiln/canvas/View.h"
#include "Kiln/objects/SceneObject.h"

namespace Kiln {

// Shows the part of the world around its object: the farm, or anything else that isn't on a canvas.
class Camera : public Component {
public:
    static void Describe(ClassInfo& info);

    void OnEnabled() override;
    void OnDisabled() override;

    // The active cameras. Main returns the one that lists nothing in Shows, or null. It shows everything that
    // no other camera or canvas does.
    static const std::vector<Camera*>& Active();
    static Camera* Main();

    View GetView() const;

    // Screen points are in pixels, viewport points from 0 to 1 across the screen. The z of a point is kept.
    Vector3 ScreenToWorld(Vector3 screen) const;
    Vector3 WorldToViewport(Vector3 world) const;
    Vector3 ViewportToWorld(Vector3 viewport) const;

    Vector2 Area = designSize; // size of the area that is always fully visible
    int Order = 0;             // higher ones are drawn later; at the same order, the main camera is first
    // The objects it shows, with everything below them. Without any, it is the main camera.
    std::vector<Ref<SceneObject>> Shows;
};

} // namespace Kiln
