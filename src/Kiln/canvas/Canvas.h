#pragma once

#include "Kiln/canvas/Camera.h"

namespace Kiln {

// The top of a part of the user interface. Its rectangle covers the screen in units of the design: at least
// 1080 x 1920 of them fit in, and more on two sides when the screen has another shape.
class Canvas : public Component {
public:
    static void Describe(ClassInfo& info);

    void OnCreated() override;

    View GetView() const;
    // The outermost canvas above this one, or itself.
    const Canvas& Root() const;

    int Order = 0; // higher ones are drawn later, also those within another canvas
    // Sees it. Without one it is always in the middle of the screen.
    Ref<Kiln::Camera> Camera;
};

} // namespace Kiln
