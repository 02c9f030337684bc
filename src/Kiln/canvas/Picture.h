#pragma once

#include <string>

namespace Kiln {

// A picture by its name, the file's path below assets/art without its ending. An empty one shows nothing.
struct Picture {
    std::string name;

    static Picture FromText(std::string text) { return {std::move(text)}; }
    friend bool operator==(const Picture&, const Picture&) = default;
};

// A component that shows a picture which others may change.
struct IPictureHolder {
    virtual ~IPictureHolder() = default;
    virtual void SetPicture(const Picture& picture) = 0;
};

} // namespace Kiln
