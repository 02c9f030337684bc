#pragma once

#include "Kiln/canvas/Camera.h"

namespace Kiln {

// A part of the user interface. The outermost canvas covers the screen in design units: at least 1080 x 1920,
// and more in one direction if the screen has another shape.
class Canvas : public Component {
public:
    static void Describe(ClassInfo& info);

    void OnCreated() override;

    View GetView() const;
    // The outermost canvas above this one, or this one if there is none above it.
    const Canvas& Root() const;

    int Order = 0; // higher ones are drawn later, whether a canvas is nested or not
    // The camera that shows this canvas. Without a camera, the canvas stays centred on the screen.
    Ref<Kiln::Camera> Camera;
};

} // namespace Kiln
