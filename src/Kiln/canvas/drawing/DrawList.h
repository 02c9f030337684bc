#pragma once

#include "Kiln/canvas/drawing/Device.h"

#include <cstdint>
#include <vector>

namespace Kiln {

// What a frame draws, before it is drawn. Most frames look like the one before except in some places: the
// list knows where, so that only these are drawn anew.
class DrawList {
public:
    struct Command {
        const Bitmap* from;
        Quad quad;
        PixelRect area; // all that it may touch
    };

    void Clear();
    // The version is another one whenever the pixels to draw from have changed.
    void Add(const Command& command, std::uint64_t version);
    const std::vector<Command>& Commands() const { return _commands; }

    // Where this frame differs from the last one that was asked about.
    std::vector<PixelRect> TakeChanges(int width, int height);

private:
    static constexpr int tileSize = 30;

    std::vector<Command> _commands;
    std::vector<std::uint64_t> _marks;     // one a command, the same for equal ones
    std::vector<std::uint64_t> _lastTiles; // what was drawn in each, row by row
};

// What both rectangles have in common; nothing, if the right side isn't right of the left one.
PixelRect Common(const PixelRect& a, const PixelRect& b);

} // namespace Kiln
