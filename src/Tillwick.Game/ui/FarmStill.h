#pragma once

#include "Kiln/canvas/Sprite.h"
#include "Kiln/motion/Animator.h"
#include "Kiln/objects/SceneObject.h"

namespace Quorvel::Tillwick {

// Stands in for the farm while a menu hides it: a picture of how it was. So the screen isn't drawn anew all
// the time for what nobody looks at.
class FarmStill : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    // Shows the farm, or hides it and shows its picture instead.
    void ShowFarm(Kiln::SceneObject& farm, bool shown);

private:
    Kiln::Ref<Kiln::Sprite> _picture;
    Kiln::Vector2 _size; // of the part of the farm around its middle that is pictured
    std::vector<Kiln::Ref<Kiln::Animator>> _moving; // what stands around the farm, and rests with it
};

} // namespace Quorvel::Tillwick
