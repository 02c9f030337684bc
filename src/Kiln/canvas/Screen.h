#pragma once

#include "Kiln/canvas/Picture.h"
#include "Kiln/canvas/Stage.h"
#include "Kiln/canvas/drawing/Atlas.h"
#include "Kiln/canvas/drawing/Fonts.h"
#include "Kiln/canvas/drawing/GlyphCache.h"
#include "Kiln/canvas/drawing/Painter.h"
#include "Kiln/canvas/drawing/Pictures.h"

#include <map>
#include <memory>
#include <optional>
#include <string>

struct SDL_Window;

namespace Kiln {

class Engine;

// Shows the game: in a window, or in memory, where tests take pictures of it. There is one at a time.
//
// A window is drawn at the end of a frame in which something has changed. In memory only pictures are drawn.
class Screen {
public:
    // Without a title there is no window.
    Screen(Engine& engine, const std::string& assetsFolder, Vector2 size,
           const std::optional<std::string>& windowTitle = std::nullopt);
    ~Screen();
    Screen(const Screen&) = delete;
    Screen& operator=(const Screen&) = delete;

    static Screen& Current();

    void Resize(Vector2 size);
    // Draws the screen as it is now and writes it to a .png file.
    void TakePicture(const std::string& file);

    // The foremost touchable graphic at a point of the window, or null.
    Graphic* Hit(Vector2 position);
    // Where a graphic lies in the window, in pixels: the upright rectangle around it. None when it isn't
    // shown.
    std::optional<Rect> PlaceOf(const Graphic& graphic);

    // Draws an object with everything below once, as it is now, into a picture that images show by this name:
    // an area of that size with the object in its middle, as sharp as on the screen.
    Picture DrawInto(const std::string& name, const SceneObject& object, Vector2 area);
    // The same with pixels that were drawn elsewhere, a new picture or the next one of that name.
    Picture Keep(const std::string& name, const Bitmap& pixels);
    // Frees such a picture once nothing shows it any more. Without a screen there are none.
    static void Free(const std::string& name);

    Fonts& GetFonts() { return _fonts; }
    // A picture's size in units; nothing without a screen.
    static Vector2 SizeOf(const Picture& picture);

    // Whether there has been nothing but idle motion for a while.
    bool IsResting() const;
    // How many times the window has been drawn.
    int DrawnFrames() const { return _drawnFrames; }

private:
    struct WindowDeleter {
        void operator()(SDL_Window* window) const;
    };

    // Opens the window, smaller where the display has no room for it, and finds what draws in it.
    std::unique_ptr<Device> OpenWindowDevice(const std::string& title, Vector2 size);
    Vector2 WindowPixels() const;
    void SetPixelSize(Vector2 size);
    // Pixels a unit.
    float Scale() const;
    // Pictures and letters are made for the size in which they are seen, which takes a while. As long as the
    // window changes its size the old ones are stretched, so that the new layout is there at once.
    void Sharpen();
    // Pictures and letters are read anew when they are shown again.
    void ForgetPixels();
    void ShowChanges();
    // Without a target it paints the window.
    void Paint(const std::vector<Shown>& shown, Texture* target, Vector2 size);

    Engine& _engine;
    std::unique_ptr<SDL_Window, WindowDeleter> _window;
    std::unique_ptr<Device> _device;
    Atlas _atlas;
    Fonts _fonts;
    GlyphCache _glyphs;
    Pictures _pictures;
    Painter _painter;
    std::map<std::string, std::unique_ptr<Texture>> _madePictures;
    Stage _stage;
    Vector2 _shownSize;
    float _sharpScale = 1; // for which pictures and letters were made
    double _lastResized = 0;
    double _lastDrawn = 0;
    double _lastBusy = 0; // when more than idle motion was drawn
    int _drawnFrames = 0;
};

} // namespace Kiln
