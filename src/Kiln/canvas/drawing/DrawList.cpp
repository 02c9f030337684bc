/*
 * Finds what has to be drawn again by comparing hashes of tiles between frames. Add hashes each
 * command, and TakeChanges mixes these hashes into the tiles that the command's area touches. A
 * frame calls Clear, then Add in drawing order, then TakeChanges, which remembers the new tiles
 * for the next frame.
 */
#include "Kiln/canvas/drawing/DrawList.h"

#include <algorithm>
#include <string_view>

namespace Kiln {

PixelRect Common(const PixelRect& a, const PixelRect& b) {
    return {std::max(a.left, b.left), std::max(a.top, b.top), std::min(a.right, b.right),
            std::min(a.bottom, b.bottom)};
}

// Hashes the raw bytes, so the type mustn't have padding or pointers to its contents.
template <class T> static std::uint64_t HashOf(const T& plain) {
    return std::hash<std::string_view>()({reinterpret_cast<const char*>(&plain), sizeof plain});
}

// The order matters: swapping two overlapping commands changes the hash, as it may change the
// picture.
static std::uint64_t Mix(std::uint64_t hash, std::uint64_t next) {
    return (hash ^ next) * 0x9E3779B97F4A7C15 + (hash >> 32);
}

void DrawList::Clear() {
    _commands.clear();
    _commandHashes.clear();
}

void DrawList::Add(const Command& command, std::uint64_t version) {
    if (command.area.left >= command.area.right || command.area.top >= command.area.bottom) return;
    _commands.push_back(command);
    _commandHashes.push_back(Mix(Mix(HashOf(command.quad), HashOf(command.area)), version));
}

std::vector<PixelRect> DrawList::TakeChanges(int width, int height) {
    // Rounded up: a width of 100 gives 4 columns, the last one 10 pixels wide.
    const int columns = (width + tileSize - 1) / tileSize;
    const int rows = (height + tileSize - 1) / tileSize;
    // Starts at 1 so that even a tile without commands differs from a new one.
    std::vector<std::uint64_t> tiles(static_cast<std::size_t>(columns * rows), 1);
    const auto at = [&](int row, int column) { return static_cast<std::size_t>(row * columns + column); };
    for (std::size_t i = 0; i < _commands.size(); ++i) {
        const auto& area = _commands[i].area;
        // Areas must lie within the frame, as tiles aren't checked. One from 25 to 60 touches
        // columns 0 and 1.
        for (int row = area.top / tileSize; row * tileSize < area.bottom; ++row)
            for (int column = area.left / tileSize; column * tileSize < area.right; ++column)
                tiles[at(row, column)] = Mix(tiles[at(row, column)], _commandHashes[i]);
    }
    _lastTiles.resize(tiles.size()); // new tiles are 0 and count as changed

    std::vector<PixelRect> changes;
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            if (tiles[at(row, column)] == _lastTiles[at(row, column)]) continue;
            // Joins neighbouring changed tiles of a row into one rectangle.
            const int first = column;
            while (column < columns && tiles[at(row, column)] != _lastTiles[at(row, column)])
                ++column;
            changes.push_back({first * tileSize, row * tileSize, std::min(column * tileSize, width),
                               std::min((row + 1) * tileSize, height)});
        }
    }
    _lastTiles = std::move(tiles);
    return changes;
}

} // namespace Kiln
