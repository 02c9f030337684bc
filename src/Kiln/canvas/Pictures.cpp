/*
 * Finds pictures by name, reads their files on first use and keeps them in the atlas at several
 * sizes. The constructor takes names and borders from pictures.txt; other names serve as their own
 * path. Find and At both go through FindEntry, which calls ReadPixels while an entry has no
 * levels. Reload drops the levels that came from files, so the next use reads them again.
 */
#include "Kiln/canvas/Pictures.h"

#include "Kiln/base/Files.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/Text.h"

#include <SDL_image.h>

#include <cstring>
#include <filesystem>
#include <sstream>

namespace Kiln {

namespace {

constexpr float smallest = 24; // no smaller levels are kept

struct File {
    const char* ending;
    float pixelsPerUnit;
};
// Drawings are turned into .png files of twice their size.
constexpr File files[] = {{".png", 2}, {".webp", 1}};

// Converts to four bytes a pixel, whatever the file holds. Throws if either loading or converting
// fails.
Bitmap ReadBitmap(const std::string& path) {
    const auto free = [](SDL_Surface* surface) { SDL_FreeSurface(surface); };
    const std::unique_ptr<SDL_Surface, decltype(free)> file(IMG_Load(path.c_str()), free);
    const std::unique_ptr<SDL_Surface, decltype(free)> surface(
        file ? SDL_ConvertSurfaceFormat(file.get(), SDL_PIXELFORMAT_ARGB8888, 0) : nullptr, free);
    if (!surface) throw IOError("The picture " + path + " can't be read: " + SDL_GetError());
    Bitmap bitmap(surface->w, surface->h);
    // Copies row by row, because SDL may pad the end of a row.
    for (int y = 0; y < surface->h; ++y)
        std::memcpy(&bitmap.At(0, y), static_cast<const char*>(surface->pixels) + y * surface->pitch,
                    static_cast<std::size_t>(surface->w) * 4);
    return bitmap;
}

} // namespace

Pictures::Pictures(const std::string& assetsFolder, Atlas& atlas)
    : _folder(assetsFolder + "/art/"), _atlas(atlas) {
    if (!std::filesystem::exists(_folder + "pictures.txt")) return;
    std::istringstream lines(ReadFile(_folder + "pictures.txt"));
    for (std::string line; std::getline(lines, line);) {
        const auto equals = line.find('=');
        if (line.starts_with("#") || equals == line.npos) continue;
        // "button = ui/button.png, 10 10 4 4" gives the name "button", the path "ui/button" and
        // four borders. The ending is dropped because ReadPixels tries its own; borders that are
        // left out stay 0.
        const auto parts = Split(std::string_view(line).substr(equals + 1), ',');
        PictureInfo info{std::filesystem::path(Trim(parts[0])).replace_extension().string()};
        if (parts.size() > 1)
            std::istringstream(parts[1]) >> info.left >> info.right >> info.top >> info.bottom;
        _entries[std::string(Trim(line.substr(0, equals)))].info = info;
    }
}

// The first call for a name reads the file, since the size is known only from there.
const PictureInfo* Pictures::Find(const std::string& name) {
    const Entry& entry = FindEntry(name);
    return entry.isMissing ? nullptr : &entry.info;
}

const AtlasPart* Pictures::At(const std::string& name, float pixelsPerUnit) {
    const Entry& entry = FindEntry(name);
    if (entry.levels.empty()) return nullptr;
    // The coarsest one that needs no enlarging worth mentioning.
    const Level* best = &entry.levels.front();
    // Levels run from fine to coarse, so the last match is the coarsest. With levels of 2, 1 and
    // 0.5, a wish for 1.04 takes 1, as 1.04 * 0.95 is 0.988. If none is fine enough, the finest
    // stays.
    for (const Level& level : entry.levels)
        if (level.pixelsPerUnit >= pixelsPerUnit * 0.95F) best = &level;
    return &best->part;
}

// Replaces the whole entry, also one marked as missing. The mark for made pictures keeps Reload
// from clearing pixels that no file could bring back.
void Pictures::Set(const std::string& name, Vector2 size, const AtlasPart& part) {
    Entry& entry = _entries[name];
    entry = {{name, size}, {{part.width / size.x, part}}, false, true};
}

// Parts returned by At are gone after this. Missing pictures stay marked and aren't searched for
// again.
void Pictures::Reload(float finestPixelsPerUnit) {
    _finest = finestPixelsPerUnit;
    for (auto& [name, entry] : _entries)
        if (!entry.isMade) entry.levels.clear();
}

Pictures::Entry& Pictures::FindEntry(const std::string& name) {
    auto found = _entries.find(name);
    if (found == _entries.end()) {
        found = _entries.emplace(name, Entry()).first;
        found->second.info.path = name;
    }
    // The mark for missing pictures limits the search and its warning to one time. A file that
    // exists but can't be read throws instead, and is tried again at the next use.
    if (found->second.levels.empty() && !found->second.isMissing) ReadPixels(name, found->second);
    return found->second;
}

void Pictures::ReadPixels(const std::string& name, Entry& entry) {
    for (const File& file : files) {
        const std::string path = _folder + entry.info.path + file.ending;
        if (!std::filesystem::exists(path)) continue;
        Bitmap bitmap = ReadBitmap(path);
        float scale = file.pixelsPerUnit;
        // Taken before any halving, so the size in units doesn't depend on _finest: a .png 200
        // wide is 100 units.
        entry.info.size =
            Vector2{static_cast<float>(bitmap.width), static_cast<float>(bitmap.height)} * (1 / scale);
        // Skips levels finer than needed: from 2 with a finest of 1, it halves once and stops, as
        // 0.5 would be too coarse.
        while (scale / 2 >= _finest * 0.95F)
            bitmap = Halved(bitmap), scale /= 2;
        for (;;) {
            SpreadColours(bitmap);
            entry.levels.push_back({scale, _atlas.Add(bitmap)});
            // Halves only while the shorter side stays at 24 or more: 100 by 60 is followed by 50
            // by 30, the last. Sliced pictures get one level.
            if (entry.info.IsSliced() ||
                static_cast<float>(std::min(bitmap.width, bitmap.height)) < 2 * smallest)
                return;
            bitmap = Halved(bitmap);
            scale /= 2;
        }
    }
    // Reached only if no file with a known ending exists.
    entry.isMissing = true;
    WriteLog(LogLevel::Warning, "There is no picture \"" + name + "\".");
}

} // namespace Kiln
