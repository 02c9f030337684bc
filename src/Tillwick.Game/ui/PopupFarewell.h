#pragma once

#include "Kiln/canvas/Image.h"
#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

// Lets a popup shrink away after it has closed: what is seen then is a picture of its panel. So the farm
// answers a finger at once.
class PopupFarewell : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // Hides the popup, and plays this object's timeline in its place.
    void Close(Kiln::SceneObject& popup);

private:
    Kiln::Ref<Kiln::Image> _picture; // as large as the part of the popup around its middle that is pictured
};

} // namespace Quorvel::Tillwick
