#include "Kiln/canvas/Stage.h"

#include "Kiln/canvas/Canvas.h"
#include "Kiln/canvas/CanvasGroup.h"
#include "Kiln/canvas/Mask.h"
#include "Kiln/canvas/ScreenArea.h"
#include "Kiln/objects/World.h"

#include <algorithm>
#include <ranges>

namespace Kiln {

namespace {

// The camera that asks for this very object.
const Camera* CameraFor(const SceneObject& object) {
    for (const Camera* camera : Camera::Active())
        for (const auto& shown : camera->Shows)
            if (shown.Get() == &object) return camera;
    return nullptr;
}

} // namespace

const std::vector<Shown>& Stage::Collect() {
    _layerCount = 0;
    // What no camera sees isn't shown: the first layer takes it and is empty.
    const Camera* main = Camera::Main();
    Look look = main ? NewLayer(main->Order, main->GetView()) : NewLayer(0, {ScreenSize().Value()});
    if (!main) look.opacity = 0;
    for (const auto* roots : {&_world.Roots(), &_world.KeptRoots()})
        for (const auto& root : *roots)
            Walk(*root, look);
    Join();
    return _shown;
}

const std::vector<Shown>& Stage::Collect(const SceneObject& object, const View& view) {
    _layerCount = 0;
    Walk(object, NewLayer(0, view));
    Join();
    return _shown;
}

Stage::Look Stage::NewLayer(int order, const View& view) {
    if (_layers.size() == _layerCount) _layers.emplace_back();
    Layer& layer = _layers[_layerCount];
    layer.order = order;
    layer.shown.clear();
    layer.hasOrders = false;
    return {_layerCount++, view.ToPixels(), view.scale, 1, {{0, 0}, view.screen}, true};
}

void Stage::Walk(const SceneObject& object, Look look) {
    if (!object.ActiveSelf()) return;
    if (const Camera* camera = CameraFor(object)) look = NewLayer(camera->Order, camera->GetView());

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
            look = NewLayer(canvas->Order, canvas->GetView());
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
    // A copy: a touch area may tell of the touch, and whoever hears of it may look at the stage.
    const std::vector<Shown> all = Collect();
    for (const Shown& shown : all | std::views::reverse) {
        if (!shown.takesTouches || !shown.graphic->IsTouchable || !shown.clip.Contains(position)) continue;
        const Vector2 local = shown.toPixels.Inverse().Apply({position.x, position.y, 0}).XY();
        if (shown.graphic->IsHit(local)) return shown.graphic;
    }
    return nullptr;
}

std::optional<View> Stage::ViewOf(const SceneObject& object) {
    for (const SceneObject* at = &object; at; at = at->Parent()) {
        if (const auto* canvas = at->Get<Canvas>()) return canvas->GetView();
        if (const Camera* camera = CameraFor(*at)) return camera->GetView();
    }
    const Camera* main = Camera::Main();
    return main ? std::optional(main->GetView()) : std::nullopt;
}

} // namespace Kiln
