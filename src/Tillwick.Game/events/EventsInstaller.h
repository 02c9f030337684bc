#pragma once

namespace Kiln {
class Container;
}

namespace Quorvel::Tillwick {

// Binds the calendar of events and, on an event's farm, what only such a farm has.
struct EventsInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
