/*
 * Finds pictures by name and keeps their pixels in atlases, in the sizes asked for. FindEntry
 * looks for the file and remembers if it is missing, At chooses a size, and PartOf makes that size
 * once. A name comes from pictures.txt or is itself a path, in the art folder or in a sprite
 * atlas. Pictures of sprite atlases have their pixels apart from the others, so that they can be
 * dropped alone. A part that At returned is valid until Set or one of the Forget methods drops it.
 */
#include "Kiln/canvas/drawing/Pictures.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/Text.h"

#include <SDL_image.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <sstream>
#include <utility>

namespace Kiln {

namespace {

constexpr const char* endings[] = {".png", ".webp"};
constexpr const char* doubleSizeEnding = "@2x.png";

std::pair<int, int> PixelsOf(Vector2 size) {
    // A picture that is shown tiny still gets one pixel each way.
    return {std::max(1, static_cast<int>(std::lround(size.x))),
            std::max(1, static_cast<int>(std::lround(size.y)))};
}

using Surface =
    std::unique_ptr<SDL_Surface, decltype([](SDL_Surface* surface) { SDL_FreeSurface(surface); })>;

Bitmap ReadBitmap(const std::string& path) {
    Surface file(IMG_Load(path.c_str()));
    // Other formats are converted, so that the loop below finds red, green and blue in this order,
    // with alpha behind them if there are four bytes.
    if (file && file->format->format != SDL_PIXELFORMAT_RGB24 &&
        file->format->format != SDL_PIXELFORMAT_RGBA32)
        file.reset(SDL_ConvertSurfaceFormat(file.get(), SDL_PIXELFORMAT_RGBA32, 0));
    // This also catches a failed conversion, which leaves no surface.
    if (!file) throw IOError("The picture " + path + " can't be read: " + SDL_GetError());

    Bitmap bitmap(file->w, file->h);
    const int bytes = file->format->BytesPerPixel;
    for (int y = 0; y < file->h; ++y) {
        const auto* from = static_cast<const std::uint8_t*>(file->pixels) + y * file->pitch;
        for (int x = 0; x < file->w; ++x, from += bytes) {
            const std::uint32_t alpha = bytes == 4 ? from[3] : 255;
            if (alpha == 0) continue;
            // Premultiplies the colour for blending: 200 at alpha 128 becomes 100.
            const auto part = [&](int i) { return from[i] * alpha / 255; };
            bitmap.At(x, y) = alpha << 24 | part(0) << 16 | part(1) << 8 | part(2);
        }
    }
    return bitmap;
}

} // namespace

Pictures::Pictures(const std::string& assetsFolder, Device& device, Atlas& atlas)
    : _folder(assetsFolder + "/art/"), _atlas(atlas), _spriteAtlasPixels(device) {
    if (!std::filesystem::exists(_folder + "pictures.txt")) return;
    std::istringstream lines(ReadFile(_folder + "pictures.txt"));
    for (std::string line; std::getline(lines, line);) {
        // The line "ok = ui/ok.png, 8 8 6 6" gives the name "ok", the path "ui/ok" and the borders
        // left, right, top and bottom. The ending is dropped because FindFile adds its own.
        const auto equals = line.find('=');
        if (line.starts_with("#") || equals == line.npos) continue;
        const auto parts = Split(std::string_view(line).substr(equals + 1), ',');
        PictureInfo info{std::filesystem::path(Trim(parts[0])).replace_extension().string()};
        if (parts.size() > 1)
            std::istringstream(parts[1]) >> info.left >> info.right >> info.top >> info.bottom;
        _entries[std::string(Trim(line.substr(0, equals)))].info = info;
    }
}

const PictureInfo* Pictures::Find(const std::string& name) {
    const Entry& entry = FindEntry(name);
    return entry.IsKnown() ? &entry.info : nullptr;
}

const AtlasPart* Pictures::At(const std::string& name, Vector2 size, bool willLast) {
    Entry& entry = FindEntry(name);
    if (!entry.IsKnown()) return nullptr;
    // Pictures from Set have no file, but one part that serves for every size.
    if (entry.file.empty()) return &entry.parts.begin()->second;
    const Vector2 largest = entry.info.size * (entry.doubleSizeFile.empty() ? 1.0F : 2.0F);
    // Uses exactly this size if it will last, unless it is more than twice that of the largest file, or the
    // picture already has many other sizes.
    constexpr std::size_t mostSizes = 12;
    const bool isStretched = size.x > largest.x * 2 || size.y > largest.y * 2;
    if (willLast && !isStretched && (entry.parts.size() < mostSizes || entry.parts.contains(PixelsOf(size))))
        return &PartOf(entry, PixelsOf(size));

    // Otherwise halves the largest file's size, but not so often that the picture would look enlarged.
    Vector2 half = largest;
    // A file of 256 pixels shown at 130 is halved to 128, since that is above 123.5, but not to
    // 64. An animation thus passes through few sizes.
    while (half.x / 2 >= size.x * 0.95F && half.y / 2 >= size.y * 0.95F && half.x > 16)
        half = half * 0.5F;
    return &PartOf(entry, PixelsOf(half));
}

const AtlasPart& Pictures::PartOf(Entry& entry, PixelSize size) {
    // The empty part goes in first. If reading the file throws, it stays, and later calls return
    // it without reading again.
    const auto [found, isNew] = entry.parts.try_emplace(size);
    if (!isNew) return found->second;
    const Vector2 fileSize = entry.info.size;
    const bool isLarger =
        static_cast<float>(size.first) > fileSize.x || static_cast<float>(size.second) > fileSize.y;
    // The first part uses up the pixels that FindFile has read. Later ones read the file again, so
    // it needn't stay in memory.
    Bitmap bitmap = std::exchange(entry.pixels, {});
    if (isLarger && !entry.doubleSizeFile.empty())
        bitmap = ReadBitmap(entry.doubleSizeFile);
    else if (bitmap.pixels.empty())
        bitmap = ReadBitmap(entry.file);
    Atlas& atlas = entry.isOfSpriteAtlas ? _spriteAtlasPixels : _atlas;
    found->second = atlas.Add(Resized(std::move(bitmap), size.first, size.second));
    return found->second;
}

void Pictures::Set(const std::string& name, Vector2 size, const AtlasPart& part) {
    // Replaces any entry of this name. Having no file, it is spared by ForgetPixels, as its part
    // couldn't be made again.
    _entries[name] = {.info = {name, size}, .parts = {{{}, part}}};
}

void Pictures::ForgetPixels() {
    _spriteAtlasPixels.Clear();
    // Files and sizes stay known, so At can make the parts again without a new search.
    for (auto& [name, entry] : _entries)
        if (!entry.file.empty()) entry.parts.clear();
}

void Pictures::ForgetGoneAtlases() {
    if (!_spriteAtlases.ForgetGone()) return;
    _spriteAtlasPixels.Clear();
    // Resets the pictures of all atlases. Those that still exist are found again.
    for (auto& [name, entry] : _entries)
        if (entry.isOfSpriteAtlas) entry = {.info = entry.info};
}

Pictures::Entry& Pictures::FindEntry(const std::string& name) {
    auto found = _entries.find(name);
    // A name that isn't listed serves as its own path.
    if (found == _entries.end()) {
        found = _entries.emplace(name, Entry()).first;
        found->second.info.path = name;
    }
    Entry& entry = found->second;
    if (!entry.IsKnown() && !entry.isMissing) FindFile(name, entry);
    return entry;
}

std::optional<std::string> Pictures::PathOf(Entry& entry) {
    const std::string& path = entry.info.path;
    const auto slash = path.find('/');
    const std::string folder = path.substr(0, slash);
    // Without a folder "icons" in the art folder, "icons/star" means the picture "star" of the
    // sprite atlas "icons".
    entry.isOfSpriteAtlas = slash != path.npos && !std::filesystem::exists(_folder + folder);
    if (!entry.isOfSpriteAtlas) return _folder + path;
    const SpriteAtlas* atlas = _spriteAtlases.Find(folder);
    return atlas ? std::optional(atlas->Folder() + path.substr(slash)) : std::nullopt;
}

void Pictures::FindFile(const std::string& name, Entry& entry) {
    const auto pathWithoutEnding = PathOf(entry);
    // The entry isn't marked as missing, so the next call looks for the atlas again.
    if (!pathWithoutEnding) return;
    // Cleared only as the last step of reading, so a file that throws counts as missing and isn't
    // tried at each call.
    entry.isMissing = true;
    for (const char* ending : endings) {
        const std::string path = *pathWithoutEnding + ending;
        if (!std::filesystem::exists(path)) continue;
        RunSafely("the picture " + name, [&] {
            entry.pixels = ReadBitmap(path);
            entry.file = path;
            entry.info.size = {static_cast<float>(entry.pixels.width),
                               static_cast<float>(entry.pixels.height)};
            const std::string doubleSizePath = *pathWithoutEnding + doubleSizeEnding;
            if (std::filesystem::exists(doubleSizePath)) entry.doubleSizeFile = doubleSizePath;
            entry.isMissing = false;
        });
        // The first ending that exists decides, even if its file can't be read.
        return;
    }
    WriteLog(LogLevel::Error, "There is no picture \"" + name + "\".");
}

} // namespace Kiln
