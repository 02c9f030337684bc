#pragma once

#include <string>

namespace Kiln {

// The name of a picture, usually its path below assets/art without the extension. An empty one shows nothing.
struct Picture {
    std::string name;

    static Picture FromText(std::string text) { return {std::move(text)}; }
    friend bool operator==(const Picture&, const Picture&) = default;
};

// A component whose picture other code can replace.
struct IPictureHolder {
    virtual ~IPictureHolder() = default;
    virtual void SetPicture(const Picture& picture) = 0;
};

} // namespace Kiln
