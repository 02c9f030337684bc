#pragma once

namespace Kiln {
class Container;
}

namespace Quorvel::Tillwick {

// Binds the SDK and the services that reach the backend through it.
struct KestrunInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
