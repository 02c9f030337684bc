#pragma once

#include <functional>
#include <string>

namespace Quorvel::Tillwick {

// A dialog above everything else, in any scene.
class ISystemDialog {
public:
    struct Content {
        std::string title;
        std::string message;
        std::string button;
        // Runs once when the button is pressed, or when the player goes back.
        std::function<void()> close;
    };

    virtual ~ISystemDialog() = default;
    virtual void Show(Content content) = 0;
};

} // namespace Quorvel::Tillwick
