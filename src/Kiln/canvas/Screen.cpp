#include "Kiln/canvas/Screen.h"

#include "Kiln/base/Log.h"
#include "Kiln/canvas/Layout.h"
#include "Kiln/canvas/ScreenArea.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/engine/Redraw.h"
#include "Kiln/input/ScreenPoint.h"

#include <SDL.h>
#include <SDL_image.h>

#include <utility>

namespace Kiln {

namespace {

Screen* current = nullptr;

// The system asks for the picture again when the window was covered.
int SDLCALL WatchWindow(void*, SDL_Event* event) {
    if (event->type == SDL_WINDOWEVENT && event->window.event == SDL_WINDOWEVENT_EXPOSED) AskForRedraw();
    return 0;
}

} // namespace

void Screen::Deleter::operator()(SDL_Window* window) const { SDL_DestroyWindow(window); }
void Screen::Deleter::operator()(SDL_Renderer* renderer) const { SDL_DestroyRenderer(renderer); }
void Screen::Deleter::operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
void Screen::Deleter::operator()(SDL_Texture* texture) const { SDL_DestroyTexture(texture); }

Screen::Screen(Engine& engine, const std::string& assetsFolder, Vector2 size,
               const std::optional<std::string>& windowTitle)
    : _engine(engine), _fonts(assetsFolder + "/fonts"), _stage(engine.world) {
    if (windowTitle) {
        OpenWindow(*windowTitle, size);
    } else {
        // Pictures are drawn on textures: what the renderer itself draws on doesn't matter.
        _memory.reset(SDL_CreateRGBSurfaceWithFormat(0, 1, 1, 32, SDL_PIXELFORMAT_ARGB8888));
        _renderer.reset(SDL_CreateSoftwareRenderer(_memory.get()));
    }
    if (!_renderer) throw Error(std::string("Nothing can be drawn: ") + SDL_GetError());
    _atlas = std::make_unique<Atlas>(_renderer.get());
    _glyphs = std::make_unique<GlyphCache>(_fonts, *_atlas);
    _pictures = std::make_unique<Pictures>(assetsFolder, *_atlas);
    _painter = std::make_unique<Painter>(_renderer.get(), *_pictures, *_glyphs);
    Resize(size);

    SetScreenToWorld([](const SceneObject& object, Vector2 position) {
        const Vector2 place = Stage::ViewOf(object).value_or(View{ScreenSize().Value()}).ToWorld(position);
        return Vector3{place.x, place.y, 0};
    });
    engine.AtFrameEnd([this] { ShowChanges(); });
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

void Screen::OpenWindow(const std::string& title, Vector2 size) {
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    _window.reset(SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                   static_cast<int>(size.x), static_cast<int>(size.y),
                                   SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI));
    if (!_window) throw Error(std::string("No window can be opened: ") + SDL_GetError());
    _renderer.reset(SDL_CreateRenderer(_window.get(), -1, SDL_RENDERER_PRESENTVSYNC));
    SDL_AddEventWatch(&WatchWindow, nullptr);
}

void Screen::Resize(Vector2 size) {
    if (_window) SDL_SetWindowSize(_window.get(), static_cast<int>(size.x), static_cast<int>(size.y));
    SetPixelSize(size);
}

void Screen::SetPixelSize(Vector2 size) {
    if (_shownSize == size) return;
    _shownSize = size;
    // Pictures and letters are made for the size in which they are seen.
    _atlas->Clear();
    _glyphs->Clear();
    _pictures->Reload(View::Of(designSize, {}, size).scale);
    ScreenSize().Set(size);
    AskForRedraw();
}

void Screen::ShowChanges() {
    if (!_window) return;
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(_renderer.get(), &width, &height);
    if (width > 0 && height > 0) SetPixelSize({static_cast<float>(width), static_cast<float>(height)});

    const double now = _engine.clock.MonotonicSeconds();
    const bool isIdleFrame = now - _lastDrawn >= 1 / _idleRate;
    if (!TakeRedrawRequest() && !(isIdleFrame && TakeIdleRedrawRequest())) return;
    RefreshLayout();
    Paint(_stage.Collect(), _shownSize);
    SDL_RenderPresent(_renderer.get());
    _lastDrawn = now;
    ++_drawnFrames;
    // What the layout has changed is drawn too.
    TakeRedrawRequest();
    TakeIdleRedrawRequest();
}

void Screen::Paint(const std::vector<Shown>& shown, Vector2 targetSize) {
    SDL_RenderClear(_renderer.get());
    _painter->Begin(targetSize);
    for (const Shown& each : shown) {
        _painter->SetPlace(each.toPixels, each.viewScale, each.opacity, each.clip);
        RunSafely("drawing " + each.graphic->Object().Name(), [&] { each.graphic->Draw(*_painter); });
    }
    _painter->End();
}

Screen::Texture Screen::PaintTexture(const std::vector<Shown>& shown, Vector2 size) {
    Texture target(SDL_CreateTexture(_renderer.get(), SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET,
                                     static_cast<int>(size.x), static_cast<int>(size.y)));
    if (!target) throw Error(std::string("There is no room for a picture: ") + SDL_GetError());
    SDL_SetTextureBlendMode(target.get(), SDL_BLENDMODE_BLEND);
    SDL_SetRenderTarget(_renderer.get(), target.get());
    Paint(shown, size);
    return target;
}

void Screen::TakePicture(const std::string& file) {
    RefreshLayout();
    SDL_SetRenderDrawColor(_renderer.get(), 0, 0, 0, 255);
    const Texture target = PaintTexture(_stage.Collect(), _shownSize);
    const std::unique_ptr<SDL_Surface, Deleter> pixels(SDL_CreateRGBSurfaceWithFormat(
        0, static_cast<int>(_shownSize.x), static_cast<int>(_shownSize.y), 24, SDL_PIXELFORMAT_RGB24));
    SDL_RenderReadPixels(_renderer.get(), nullptr, SDL_PIXELFORMAT_RGB24, pixels->pixels, pixels->pitch);
    SDL_SetRenderTarget(_renderer.get(), nullptr);
    if (IMG_SavePNG(pixels.get(), file.c_str()))
        throw IOError("The picture " + file + " can't be written: " + SDL_GetError());
}

Picture Screen::DrawInto(const std::string& name, const SceneObject& object, Vector2 size) {
    ForceLayout(object);
    SDL_SetRenderDrawColor(_renderer.get(), 0, 0, 0, 0);
    Texture target = PaintTexture(_stage.Collect(object, {size, object.transform.Position().XY(), 1}), size);
    SDL_SetRenderTarget(_renderer.get(), nullptr);
    _pictures->Set(name, size, {target.get(), 0, 0, size.x, size.y, size.x, size.y});
    _madePictures[name] = std::move(target);
    AskForRedraw();
    return {name};
}

Graphic* Screen::Hit(Vector2 position) {
    RefreshLayout();
    return _stage.Hit(position);
}

std::optional<Rect> Screen::PlaceOf(const Graphic& graphic) {
    RefreshLayout();
    for (const Shown& shown : _stage.Collect())
        if (shown.graphic == &graphic) return BoundsOf(graphic.Bounds(), shown.toPixels);
    return std::nullopt;
}

Vector2 Screen::SizeOf(const Picture& picture) {
    const PictureInfo* info =
        current && !picture.name.empty() ? current->_pictures->Find(picture.name) : nullptr;
    return info ? info->size : Vector2();
}

} // namespace Kiln
