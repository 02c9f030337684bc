#pragma once

#include "Tillwick.Core/ui/ErrorWindowData.h"

#include <memory>

namespace Quorvel {

// Tells the player of an error.
class IErrorWindowService {
public:
    virtual ~IErrorWindowService() = default;
    virtual bool IsVisible() const = 0;
    // Opens the window. While one is open, further errors are not shown.
    virtual void Show(std::shared_ptr<ErrorWindowData> data) = 0;
};

} // namespace Quorvel
