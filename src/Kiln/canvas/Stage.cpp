/*
 * Flattens the tree of objects into one list of graphics, from back to front. Collect opens a
 * first layer and lets Walk go down the tree, which opens another layer at each canvas and at each
 * object that a camera lists. Walk gives every child a copy of its Look, so view, opacity, clip
 * and touches carry on below an object but not to its siblings. Join then sorts the layers and
 * strings them together in _shown, which Hit searches from the front.
 */
#include "Kiln/canvas/Stage.h"

#include "Kiln/canvas/Canvas.h"
#include "Kiln/canvas/CanvasGroup.h"
#include "Kiln/canvas/Mask.h"
#include "Kiln/canvas/ScreenArea.h"
#include "Kiln/objects/World.h"

#include <algorithm>
#include <ranges>
#include <utility>

namespace Kiln {

namespace {

// The camera that lists this very object in Shows, or null.
const Camera* CameraFor(const SceneObject& object) {
    for (const Camera* camera : Camera::Active())
        for (const auto& shown : camera->Shows)
            if (shown.Get() == &object) return camera;
    return nullptr;
}

} // namespace

// Without a main camera, one unit is one pixel and the world's origin lies in the middle of the
// screen: at [540, 960] if that is 1080 x 1920.
const std::vector<Shown>& Stage::Collect() {
    _layerCount = 0;
    Look look;
    const Camera* main = Camera::Main();
    look.layer = NewLayer(main ? main->Order : 0);
    LookThrough(main ? main->GetView() : View{ScreenSize().Value()}, look);
    for (const auto* roots : {&_world.Roots(), &_world.KeptRoots()})
        for (const auto& root : *roots)
            Walk(*root, look);
    Join();
    return _shown;
}

// Starts with a fresh Look, so opacity, masks and canvases of the object's parents don't count. An
// object that is set inactive gives an empty list.
const std::vector<Shown>& Stage::Collect(const SceneObject& object, const View& view) {
    _layerCount = 0;
    Look look;
    look.layer = NewLayer(0);
    LookThrough(view, look);
    Walk(object, look);
    Join();
    return _shown;
}

// Returns an index rather than a reference, because adding a layer may move the others in memory.
// A reused layer must be reset here, as it still holds the graphics of an earlier call.
std::size_t Stage::NewLayer(int order) {
    if (_layers.size() == _layerCount) _layers.emplace_back();
    Layer& layer = _layers[_layerCount];
    layer.order = order;
    layer.shown.clear();
    layer.hasOrders = false;
    return _layerCount++;
}

void Stage::LookThrough(const View& view, Look& look) {
    look.toPixels = view.ToPixels();
    look.viewScale = view.scale;
    look.clip = {{0, 0}, view.screen};
}

// Components take effect in their order: a group or mask changes the graphics that come after it
// on the same object and everything below, but not a graphic before it.
void Stage::Walk(const SceneObject& object, Look look) {
    if (!object.IsSetActive()) return;
    if (const Camera* camera = CameraFor(object)) {
        look.layer = NewLayer(camera->Order);
        LookThrough(camera->GetView(), look);
    }

    // Worked out only when a graphic or mask needs it, and then shared by the object's components.
    std::optional<Matrix> toPixels;
    const auto place = [&]() -> const Matrix& {
        if (!toPixels) toPixels = look.toPixels * object.transform.World();
        return *toPixels;
    };
    for (const auto& component : object.Components()) {
        if (!component->IsEnabled()) continue;
        if (auto* graphic = dynamic_cast<Graphic*>(component.get())) {
            if (look.opacity <= 0) continue;
            Layer& layer = _layers[look.layer];
            layer.shown.push_back(
                {graphic, place(), look.viewScale, look.opacity, look.clip, look.takesTouches});
            layer.hasOrders |= graphic->GetOrder() != 0;
        } else if (const auto* canvas = dynamic_cast<const Canvas*>(component.get())) {
            // A nested canvas has its own order, but the view of the outermost one.
            look.layer = NewLayer(canvas->Order);
            if (std::exchange(look.isOnCanvas, true)) continue;
            LookThrough(canvas->GetView(), look);
            // An earlier component may have worked out the matrix for the previous view.
            toPixels.reset();
        } else if (const auto* group = dynamic_cast<const CanvasGroup*>(component.get())) {
            look.opacity *= group->GetOpacity();
            look.takesTouches &= group->BlocksTouches;
        } else if (dynamic_cast<const Mask*>(component.get())) {
            look.clip = Intersection(look.clip, BoundsOf(object.transform.LocalRect(), place()));
        }
    }
    for (const auto& child : object.Children())
        Walk(*child, look);
}

// Both sorts are stable, so equal orders keep the order of the walk: layers of order 0, 5 and 0
// come out as first, third, second. A graphic's own order moves it only within its layer.
void Stage::Join() {
    const auto layers = std::span(_layers).first(_layerCount);
    std::vector<Layer*> ordered;
    for (Layer& layer : layers) {
        if (layer.hasOrders)
            std::ranges::stable_sort(layer.shown, {},
                                     [](const Shown& each) { return each.graphic->GetOrder(); });
        ordered.push_back(&layer);
    }
    std::ranges::stable_sort(ordered, {}, &Layer::order);
    _shown.clear();
    for (const Layer* layer : ordered)
        _shown.insert(_shown.end(), layer->shown.begin(), layer->shown.end());
}

Graphic* Stage::Hit(Vector2 position) {
    // A copy, because IsHit may notify subscribers who use the stage.
    const std::vector<Shown> all = Collect();
    for (const Shown& shown : all | std::views::reverse) {
        if (!shown.takesTouches || !shown.graphic->IsTouchable || !shown.clip.Contains(position)) continue;
        // IsHit expects the object's coordinates, so the point goes back through the matrix that
        // places the graphic on the screen.
        const Vector2 local = shown.toPixels.Inverse().Apply({position.x, position.y, 0}).XY();
        if (shown.graphic->IsHit(local)) return shown.graphic;
    }
    return nullptr;
}

// Goes up from the object itself and takes the first canvas or listing camera it meets; on the
// same object, the canvas wins.
std::optional<View> Stage::ViewOf(const SceneObject& object) {
    for (const SceneObject* at = &object; at; at = at->Parent()) {
        if (const auto* canvas = at->Get<Canvas>()) return canvas->GetView();
        if (const Camera* camera = CameraFor(*at)) return camera->GetView();
    }
    const Camera* main = Camera::Main();
    return main ? std::optional(main->GetView()) : std::nullopt;
}

} // namespace Kiln
