#pragma once

namespace Kiln {
class Container;
}

namespace Quorvel::Tillwick {

// The SDK and what talks to the backend through it.
struct KestrunInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
