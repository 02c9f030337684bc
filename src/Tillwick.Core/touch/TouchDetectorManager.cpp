/*
 * Publishes on the detector during the hit test itself, then answers false so that the touch goes
 * on to whatever lies beneath.
 */
#include "Tillwick.Core/touch/TouchDetectorManager.h"

#include "Kiln/objects/Class.h"

namespace Quorvel {

static const Kiln::Listed<TouchDetectorManager> listed;

bool TouchDetectorManager::IsHit(Kiln::Vector2 local) {
    if (touchDetector && Touchable::IsHit(local)) touchDetector->ScreenTouched.Publish(true);
    return false;
}

} // namespace Quorvel
