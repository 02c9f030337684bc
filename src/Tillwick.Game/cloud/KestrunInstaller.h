#pragma once

namespace Kiln {
class Container;
}

namespace Quorvel::Tillwick {

// The SDK and what talks to the backend through it.
class KestrunInstaller {
public:
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
