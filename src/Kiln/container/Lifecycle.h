#pragma once

namespace Kiln {

// A service that has something to do once all services needed from the start exist.
class IInitializable {
public:
    virtual ~IInitializable() = default;
    virtual void Initialize() = 0;
};

// A service that has something to clean up when its container ends.
class IDisposable {
public:
    virtual ~IDisposable() = default;
    virtual void Dispose() = 0;
};

} // namespace Kiln
