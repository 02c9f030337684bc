#pragma once

#include "Kiln/canvas/Graphic.h"
#include "Kiln/canvas/View.h"

#include <optional>
#include <vector>

namespace Kiln {

class World;

// A graphic as the screen shows it.
struct Shown {
    Graphic* graphic = nullptr;
    Matrix toPixels; // from the object's coordinates to pixels of the screen
    float viewScale = 1;
    float opacity = 1;
    Rect clip; // in pixels
    bool takesTouches = true;
};

// Finds out what can be seen, and where: all active graphics under the cameras and canvases, from the back to
// the front.
class Stage {
public:
    explicit Stage(const World& world) : _world(world) {}

    // Valid until the next call or any change in the world.
    const std::vector<Shown>& Collect();
    // Only this object and everything below, as seen through the view.
    const std::vector<Shown>& Collect(const SceneObject& object, const View& view);

    // The foremost touchable graphic at a point of the screen, or null.
    Graphic* Hit(Vector2 position);

    // The view through which the object is seen: that of its canvas, of its camera or of the main camera.
    // Returns nullopt if there is none.
    static std::optional<View> ViewOf(const SceneObject& object);

private:
    // The state that Walk passes down the tree.
    struct Look {
        std::size_t layer = 0;
        Matrix toPixels;
        float viewScale = 1;
        float opacity = 1;
        Rect clip;
        bool takesTouches = true;
        bool isOnCanvas = false;
    };
    // The part of the scene that one camera or canvas shows.
    struct Layer {
        int order = 0;
        std::vector<Shown> shown;
        bool hasOrders = false;
    };

    void Walk(const SceneObject& object, Look look);
    std::size_t NewLayer(int order);
    static void LookThrough(const View& view, Look& look);
    void Join();

    const World& _world;
    std::vector<Layer> _layers;
    std::size_t _layerCount = 0; // layers in use; the others are kept for their memory
    std::vector<Shown> _shown;
};

} // namespace Kiln
