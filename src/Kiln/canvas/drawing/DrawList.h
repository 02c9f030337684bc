#pragma once

#include "Kiln/canvas/drawing/Device.h"

#include <cstdint>
#include <vector>

namespace Kiln {

// The commands that draw a frame. They are collected before they run, to find out where the frame differs
// from the last one: only these places are drawn again.
class DrawList {
public:
    struct Command {
        const Bitmap* from;
        Quad quad;
        PixelRect area; // the only pixels that the command may change
    };

    void Clear();
    // The version must change whenever the pixels of the command's bitmap do.
    void Add(const Command& command, std::uint64_t version);
    const std::vector<Command>& Commands() const { return _commands; }

    // Returns where this frame differs from that of the last call.
    std::vector<PixelRect> TakeChanges(int width, int height);

private:
    static constexpr int tileSize = 30;

    std::vector<Command> _commands;
    std::vector<std::uint64_t> _commandHashes; // hash of each command
    std::vector<std::uint64_t> _lastTiles;     // hash of what was last drawn in each tile, row by row
};

// The overlap of two rectangles. There is none if right isn't greater than left, or bottom than top.
PixelRect Common(const PixelRect& a, const PixelRect& b);

} // namespace Kiln
