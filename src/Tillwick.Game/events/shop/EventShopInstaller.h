#pragma once

namespace Kiln {
class Container;
}

namespace Quorvel::Tillwick {

// Binds the shop that each event's farm has.
struct EventShopInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
