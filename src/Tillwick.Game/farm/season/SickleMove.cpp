/*
 * Moves its scene object to the pointer each frame while the pointer is down, and shows the root
 * object only during that time.
 */
#include "Tillwick.Game/farm/season/SickleMove.h"

#include "Kiln/canvas/Camera.h"
#include "Kiln/input/Input.h"
#include "Kiln/objects/Class.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<SickleMove> listed;

void SickleMove::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<SickleMove>(info).Field("root", &SickleMove::_root);
}

void SickleMove::OnFrame() {
    const auto& input = Kiln::Input::Current();
    _root->SetActive(input.IsPointerDown());
    // Without a press, the object stays where the last one left it.
    if (!input.IsPointerDown()) return;
    const auto finger = input.Pointer().position;
    Object().transform.SetPosition(Kiln::Camera::Main()->ScreenToWorld({finger.x, finger.y, 0}));
}

} // namespace Quorvel::Tillwick
