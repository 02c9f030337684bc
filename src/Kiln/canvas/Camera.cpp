/*
 * Keeps the list of enabled cameras and converts points between world, screen and viewport. Each
 * conversion builds a new View from the area, the object's position and the current screen size,
 * so nothing has to be updated when one of these changes.
 */
#include "Kiln/canvas/Camera.h"

#include "Kiln/canvas/ScreenArea.h"
#include "Kiln/engine/Redraw.h"
#include "Kiln/objects/Class.h"

#include <algorithm>

namespace Kiln {

static const Listed<Camera> listed;

namespace {
std::vector<Camera*> activeCameras;
} // namespace

void Camera::Describe(ClassInfo& info) {
    Class<Camera>(info)
        .Field("Area", &Camera::Area)
        .Field("Order", &Camera::Order)
        .Field("Shows", &Camera::Shows);
}

void Camera::OnEnabled() {
    activeCameras.push_back(this);
    AskForRedraw();
}

void Camera::OnDisabled() {
    std::erase(activeCameras, this);
    AskForRedraw();
}

const std::vector<Camera*>& Camera::Active() { return activeCameras; }

// If several cameras list nothing, the one enabled first is the main one, as the list is in the
// order of enabling.
Camera* Camera::Main() {
    const auto main =
        std::ranges::find_if(activeCameras, [](Camera* camera) { return camera->Shows.empty(); });
    return main == activeCameras.end() ? nullptr : *main;
}

View Camera::GetView() const {
    return View::Of(Area, Object().transform.Position().XY(), ScreenSize().Value());
}

Vector3 Camera::ScreenToWorld(Vector3 screen) const {
    const Vector2 place = GetView().ToWorld(screen.XY());
    return {place.x, place.y, screen.z};
}

Vector3 Camera::WorldToViewport(Vector3 world) const {
    const View view = GetView();
    const Vector2 pixel = view.ToScreen(world);
    // On a screen 1080 pixels wide, pixel 540 becomes 0.5.
    return {pixel.x / view.screen.x, pixel.y / view.screen.y, world.z};
}

Vector3 Camera::ViewportToWorld(Vector3 viewport) const {
    const View view = GetView();
    const Vector2 place = view.ToWorld(viewport.XY() * view.screen);
    return {place.x, place.y, viewport.z};
}

} // namespace Kiln
