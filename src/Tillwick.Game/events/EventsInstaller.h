#pragma once

namespace Kiln {
class Container;
}

namespace Quorvel::Tillwick {

// Binds the services for events and, on an event's farm, those that only such a farm has.
struct EventsInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
