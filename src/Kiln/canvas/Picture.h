#pragma once

#include <string>

namespace Kiln {

// A picture by its name, the file's path below assets/art without its ending. An empty one shows nothing.
struct Picture {
    std::string name;

    static Picture FromText(std::string text) { return {std::move(text)}; }
    friend bool operator==(const Picture&, const Picture&) = default;
};

} // namespace Kiln
