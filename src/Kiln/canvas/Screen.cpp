/*
 * Shows the stage in a window, or in memory when there is none, and draws pictures that the game
 * makes as it runs. At the end of a frame, ShowChanges takes over the window's size, decides
 * whether a redraw is due, runs the layouts and paints what the stage collects. The atlas, letters
 * and pictures are kept for one scale, _sharpScale; while the size changes they are stretched, and
 * Sharpen has them made anew. DrawInto and Keep register textures with _pictures that
 * _madePictures owns, so the two must change together.
 */
#include "Kiln/canvas/Screen.h"

#include "Kiln/base/Log.h"
#include "Kiln/canvas/Layout.h"
#include "Kiln/canvas/ScreenArea.h"
#include "Kiln/canvas/drawing/CardDevice.h"
#include "Kiln/canvas/drawing/MemoryDevice.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/engine/Redraw.h"
#include "Kiln/input/ScreenPoint.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <utility>

namespace Kiln {

namespace {

// Set at the end of the constructor and cleared by the destructor. Free and SizeOf accept that
// there is none, while Current throws.
Screen* current = nullptr;

// Asks for a redraw when a window that was covered is visible again.
int SDLCALL WatchWindow(void*, SDL_Event* event) {
    if (event->type == SDL_WINDOWEVENT && event->window.event == SDL_WINDOWEVENT_EXPOSED) AskForRedraw();
    return 0;
}

// Shrinks the size in proportion until it fits the display.
Vector2 Fitting(Vector2 size) {
    constexpr float bars = 80; // the window's title, and panels that the desktop doesn't report
    SDL_Rect room;
    // Without an answer from the display, the wanted size is used as it is.
    if (SDL_GetDisplayUsableBounds(0, &room) != 0) return size;
    const auto f = [](int length) { return static_cast<float>(length); };
    // On a display with 1920 by 1080 free, a size of 1000 by 2000 is halved, as (1080 - 80) / 2000
    // is 0.5. The 1 keeps small windows from being enlarged.
    return size * std::min({1.0F, f(room.w) / size.x, (f(room.h) - bars) / size.y});
}

SDL_Window* OpenWindow(const std::string& title, Vector2 size, Uint32 flags = 0) {
    // Hints are set before the video part starts, because SDL reads some of them at that moment.
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"); // an idle game must not keep the screen lit
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0"); // otherwise KDE switches off its effects
    SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());                 // for the volume control
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    size = Fitting(size);
    SDL_Window* window =
        SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                         static_cast<int>(size.x), static_cast<int>(size.y), SDL_WINDOW_RESIZABLE | flags);
    if (!window) throw Error(std::string("No window can be opened: ") + SDL_GetError());
    return window;
}

} // namespace

void Screen::WindowDeleter::operator()(SDL_Window* window) const { SDL_DestroyWindow(window); }

// OpenWindowDevice fills _window while _device is being initialised, so _window must be declared
// before _device in the class.
Screen::Screen(Engine& engine, const std::string& assetsFolder, Vector2 size,
               const std::optional<std::string>& windowTitle)
    : _engine(engine),
      _device(windowTitle ? OpenWindowDevice(*windowTitle, size) : std::make_unique<MemoryDevice>()),
      _atlas(*_device), _fonts(assetsFolder + "/fonts"), _glyphs(_fonts, _atlas),
      _pictures(assetsFolder, *_device, _atlas), _painter(*_device, _pictures, _glyphs),
      _stage(engine.world) {
    // A window can differ from the wanted size, through Fitting or high DPI, so its real pixels
    // count. This has to precede Sharpen, which takes its scale from the size shown.
    SetPixelSize(_window ? WindowPixels() : size);
    Sharpen();
    SetScreenToWorld([](const SceneObject& object, Vector2 position) {
        // Objects without a view of their own are converted with the view of the whole screen.
        const Vector2 place = Stage::ViewOf(object).value_or(View{ScreenSize().Value()}).ToWorld(position);
        return Vector3{place.x, place.y, 0};
    });
    engine.AtFrameEnd([this] { ShowChanges(); });
    // Comes last, so that a constructor that throws leaves no pointer to a broken screen.
    current = this;
}

Screen::~Screen() {
    current = nullptr;
    SetScreenToWorld(nullptr);
    if (_window) SDL_DelEventWatch(&WatchWindow, nullptr);
}

Screen& Screen::Current() {
    if (!current) throw InvalidOperationError("There is no screen.");
    return *current;
}

std::unique_ptr<Device> Screen::OpenWindowDevice(const std::string& title, Vector2 size) {
    // The first attempt asks for all pixels of a high DPI display, which a graphics card can fill.
    _window.reset(OpenWindow(title, size, SDL_WINDOW_ALLOW_HIGHDPI));
    SDL_AddEventWatch(&WatchWindow, nullptr);
    if (auto card = CardDevice::For(_window.get())) return card;
    // Opens the window again without high DPI, which would give the processor too many pixels to draw.
    _window.reset();
    // The old window is already closed here, so that two are never open together. The event watch
    // isn't tied to a window and stays in place.
    _window.reset(OpenWindow(title, size));
    return std::make_unique<MemoryDevice>(_window.get());
}

Vector2 Screen::WindowPixels() const {
    int width = 0, height = 0;
    SDL_GetWindowSizeInPixels(_window.get(), &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

void Screen::Resize(Vector2 size) {
    if (_window) SDL_SetWindowSize(_window.get(), static_cast<int>(size.x), static_cast<int>(size.y));
    SetPixelSize(size);
}

// Returns early for an equal size, as ShowChanges calls it in each frame and _lastResized may move
// only on a real change.
void Screen::SetPixelSize(Vector2 size) {
    if (_shownSize == size) return;
    _shownSize = size;
    _lastResized = _engine.clock.MonotonicSeconds();
    // Shows the pixels at hand larger or smaller until Sharpen runs: made for a scale of 1 and
    // shown at 1.2, they are stretched by 1.2.
    _painter.SetStretch(Scale() / _sharpScale);
    ScreenSize().Set(size);
    AskForRedraw();
}

float Screen::Scale() const { return View::Of(designSize, {}, _shownSize).scale; }

// Costly, since letters and pictures are made anew. Nothing happens if a resize has left the scale
// as it was.
void Screen::Sharpen() {
    if (_sharpScale == Scale()) return;
    _sharpScale = Scale();
    _painter.SetStretch(1);
    ForgetPixels();
    AskForRedraw();
}

// Letters and pictures keep parts of the atlas, so all three must be emptied together.
void Screen::ForgetPixels() {
    _atlas.Clear();
    _glyphs.Clear();
    _pictures.ForgetPixels();
}

void Screen::ShowChanges() {
    if (!_window) return;
    // The components of a new scene start in the next frame. Until then, the old picture stays.
    if (_engine.scenes.HasJustChanged()) return ForgetPixels(); // the new scene shows other pictures
    const Vector2 size = WindowPixels();
    // A window without an area keeps the last size, which still gives a usable scale.
    if (size.x > 0 && size.y > 0) SetPixelSize(size);

    const double now = _engine.clock.MonotonicSeconds();
    constexpr double restsAfter = 0.25;
    // Waits until the size has rested, so that dragging the window's edge doesn't read the
    // pictures anew in each frame. Sharpen's redraw request is picked up just below.
    if (now - _lastResized >= restsAfter) Sharpen();
    constexpr double idleRate = 12; // frames a second while there is nothing but idle motion
    constexpr double slack = 0.002; // frames don't come exactly on time
    const bool isIdleFrame = now - _lastDrawn >= 1 / idleRate - slack;
    // A normal request is drawn at once. An idle one is taken only when 1/12 of a second, less the
    // slack, has passed; until then it stays pending for a later frame.
    if (TakeRedrawRequest())
        _lastBusy = now;
    else if (!isIdleFrame || !TakeIdleRedrawRequest())
        return;
    // Must run before Collect, which reads the places that the layouts set.
    RefreshLayout();
    Paint(_stage.Collect(), nullptr, _shownSize);
    _device->Present();
    _lastDrawn = now;
    ++_drawnFrames;
    // Drops the redraw requests that the layout has made: its changes have just been drawn.
    TakeRedrawRequest();
    TakeIdleRedrawRequest();
}

// Idle frames don't change _lastBusy, so a screen with nothing but idle motion counts as resting.
bool Screen::IsResting() const { return _engine.clock.MonotonicSeconds() - _lastBusy > 0.25; }

// Draws in the order given, so later graphics cover earlier ones. One that throws is logged, and
// the others are still drawn.
void Screen::Paint(const std::vector<Shown>& shown, Texture* target, Vector2 size) {
    _pictures.ForgetGoneAtlases();
    _painter.Begin(target, size);
    for (const Shown& each : shown) {
        _painter.SetPlace(each.toPixels, each.viewScale, each.opacity, each.clip);
        try {
            each.graphic->Draw(_painter);
        } catch (...) {
            LogError("drawing " + each.graphic->Object().Name(), std::current_exception());
        }
    }
    _painter.End();
}

void Screen::TakePicture(const std::string& file) {
    // Doesn't wait for the size to rest, so the picture is sharp even just after a resize.
    Sharpen();
    RefreshLayout();
    const auto target = _device->MakeTexture(static_cast<int>(_shownSize.x), static_cast<int>(_shownSize.y));
    Paint(_stage.Collect(), target.get(), _shownSize);
    // Must come before Begin(nullptr), because Read returns the pixels of the current target.
    Bitmap bitmap = _device->Read();
    _device->Begin(nullptr);
    for (auto& pixel : bitmap.pixels)
        pixel |= 0xFF000000; // opaque, and black where nothing was drawn
    // The surface only borrows the bitmap's pixels, so the bitmap must outlive it.
    const std::unique_ptr<SDL_Surface, decltype([](SDL_Surface* surface) { SDL_FreeSurface(surface); })>
        surface(SDL_CreateRGBSurfaceWithFormatFrom(bitmap.pixels.data(), bitmap.width, bitmap.height, 32,
                                                   bitmap.width * 4, SDL_PIXELFORMAT_ARGB8888));
    if (IMG_SavePNG(surface.get(), file.c_str()))
        throw IOError("The picture " + file + " can't be written: " + SDL_GetError());
}

// The transparent margin around pictures that are made while the game runs. Atlas adds one to all others.
static constexpr Vector2 frame{2, 2};

// Draws the object and those below it into a texture and registers that as a picture, replacing
// one of the same name. An area of 100 units at a scale of 1.25 takes 125 pixels, and 129 with the
// margin.
Picture Screen::DrawInto(const std::string& name, const SceneObject& object, Vector2 area) {
    ForceLayout(object);
    const float scale = Scale();
    const Vector2 pixels{std::round(area.x * scale), std::round(area.y * scale)};
    const Vector2 framed = pixels + frame * 2;
    auto target = _device->MakeTexture(static_cast<int>(framed.x), static_cast<int>(framed.y));
    Paint(_stage.Collect(object, {framed, object.transform.Position().XY(), scale}), target.get(), framed);
    _device->Begin(nullptr);
    // Registers the new texture before the next line destroys the old one, to which the entry
    // pointed until now. Moving the pointer doesn't move the texture.
    _pictures.Set(name, area, {target.get(), {frame, pixels}});
    _madePictures[name] = std::move(target);
    AskForRedraw();
    return {name};
}

Picture Screen::Keep(const std::string& name, const Bitmap& pixels) {
    const Vector2 size{static_cast<float>(pixels.width), static_cast<float>(pixels.height)};
    const Vector2 framed = size + frame * 2;
    auto& texture = _madePictures[name];
    // A new name has a null texture here. If the size is unchanged, the texture and its entry are
    // reused and only the pixels are written, which suits pictures that change often.
    if (!texture || Vector2(texture->width, texture->height) != framed) {
        texture = _device->MakeTexture(static_cast<int>(framed.x), static_cast<int>(framed.y));
        _device->Begin(texture.get()); // clears it
        _device->Begin(nullptr);
        // Sized to show one texel per pixel at the present scale: 300 pixels at 1.5 make 200
        // units.
        _pictures.Set(name, size * (1 / Scale()), {texture.get(), {frame, size}});
    }
    texture->Write(static_cast<int>(frame.x), static_cast<int>(frame.y), pixels);
    AskForRedraw();
    return {name};
}

void Screen::Free(const std::string& name) {
    if (!current) return;
    // The entry goes first, because it points to the texture that the next line destroys.
    current->_pictures.Remove(name);
    current->_madePictures.erase(name);
}

// Runs the layouts first, so that the test uses present places and not those last drawn.
Graphic* Screen::Hit(Vector2 position) {
    RefreshLayout();
    return _stage.Hit(position);
}

// Empty if the graphic isn't among those that the stage shows. Each call collects the whole stage,
// which makes it too costly for many graphics a frame.
std::optional<Rect> Screen::PlaceOf(const Graphic& graphic) {
    RefreshLayout();
    for (const Shown& shown : _stage.Collect())
        if (shown.graphic == &graphic) return BoundsOf(graphic.Bounds(), shown.toPixels);
    return std::nullopt;
}

// Gives 0 by 0 for an empty name, an unknown picture or when there is no screen.
Vector2 Screen::SizeOf(const Picture& picture) {
    const PictureInfo* info =
        current && !picture.name.empty() ? current->_pictures.Find(picture.name) : nullptr;
    return info ? info->size : Vector2();
}

} // namespace Kiln
