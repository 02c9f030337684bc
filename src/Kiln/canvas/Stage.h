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
    Matrix toPixels; // from its object to pixels of the screen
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

    // Valid until anything in the world changes.
    const std::vector<Shown>& Collect();
    // One object with everything below, as this view sees it.
    const std::vector<Shown>& Collect(const SceneObject& object, const View& view);

    // The foremost touchable graphic at a point of the screen, or null.
    Graphic* Hit(Vector2 position);

    // How the object is seen: through its canvas, its camera or the main one. None when nothing shows it.
    static std::optional<View> ViewOf(const SceneObject& object);

private:
    // What is handed down the tree.
    struct Look {
        std::size_t layer = 0;
        Matrix toPixels;
        float viewScale = 1;
        float opacity = 1;
        Rect clip;
        bool takesTouches = true;
        bool isOnCanvas = false;
    };
    // What one camera or canvas shows.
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
    std::size_t _layerCount = 0; // the lists of earlier ones are used again
    std::vector<Shown> _shown;
};

} // namespace Kiln
