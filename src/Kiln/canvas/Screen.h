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

// Shows the game in a window, or draws it in memory, where tests take pictures of it. There is one at a time.
//
// A window is drawn at the end of a frame in which something has changed. In memory, only TakePicture and
// DrawInto draw.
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
    // The upright rectangle around a graphic, in pixels of the window, or nullopt if it isn't shown.
    std::optional<Rect> PlaceOf(const Graphic& graphic);

    // Draws an object and everything below, as it is now, into a picture that images can show by this name.
    // It covers an area of this size, in units, around the object, and is as sharp as the screen.
    Picture DrawInto(const std::string& name, const SceneObject& object, Vector2 area);
    // Makes a picture of this name from pixels that were drawn elsewhere, or updates it.
    Picture Keep(const std::string& name, const Bitmap& pixels);
    // Frees a picture made by DrawInto or Keep, which must not be shown any more. Does nothing without a
    // screen.
    static void Free(const std::string& name);

    Fonts& GetFonts() { return _fonts; }
    // A picture's size in units, or 0 if the picture or the screen is missing.
    static Vector2 SizeOf(const Picture& picture);

    // Whether there has been nothing but idle motion for a while.
    bool IsResting() const;
    // How many times the window has been drawn.
    int DrawnFrames() const { return _drawnFrames; }

private:
    struct WindowDeleter {
        void operator()(SDL_Window* window) const;
    };

    // Opens the window, no larger than the display has room for, and returns the device that draws in it.
    std::unique_ptr<Device> OpenWindowDevice(const std::string& title, Vector2 size);
    Vector2 WindowPixels() const;
    void SetPixelSize(Vector2 size);
    // Pixels per unit.
    float Scale() const;
    // Drops pictures and letters that were made for another window size, so that they are made again. This is
    // slow: while the window is being resized, the old ones are stretched instead.
    void Sharpen();
    // Frees the pixels of pictures and letters, which are made again when next shown.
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
    float _sharpScale = 1; // scale for which pictures and letters were made
    double _lastResized = 0;
    double _lastDrawn = 0;
    double _lastBusy = 0; // when something other than idle motion was last drawn
    int _drawnFrames = 0;
};

} // namespace Kiln
