/*
 * Finds the view through which a canvas is seen: a nested canvas takes its root's, and a root
 * takes its camera's or else one of the design size around itself.
 */
#include "Kiln/canvas/Canvas.h"

#include "Kiln/canvas/ScreenArea.h"
#include "Kiln/objects/Class.h"

namespace Kiln {

static const Listed<Canvas> listed;

void Canvas::Describe(ClassInfo& info) {
    Class<Canvas>(info).Field("Order", &Canvas::Order).Field("Camera", &Canvas::Camera);
}

void Canvas::OnCreated() {
    // Only the root takes its size from the screen, so a nested canvas doesn't subscribe.
    if (&Root() != this) return;
    Add(ScreenSize().Subscribe([this](Vector2) { Object().transform.SetRootSize(GetView().Size()); }));
}

View Canvas::GetView() const {
    if (const Canvas& root = Root(); &root != this) return root.GetView();
    if (Camera) return Camera->GetView();
    return View::Of(designSize, Object().transform.Position().XY(), ScreenSize().Value());
}

const Canvas& Canvas::Root() const {
    const Canvas* root = this;
    // The search goes on to the top, since objects without a canvas may lie between two canvases.
    for (const SceneObject* above = Object().Parent(); above; above = above->Parent())
        if (const auto* canvas = above->Get<Canvas>()) root = canvas;
    return *root;
}

} // namespace Kiln
