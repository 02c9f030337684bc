#pragma once

#include "Kiln/streams/Property.h"

namespace Quorvel::Tillwick {

// Keeps new campaigns from loading the farm anew while something goes on that would be lost:
//
//     _lease = blockers.Acquire();
//     ...
//     _lease.End();
class ReloadBlockers {
public:
    // Until the lease ends.
    Kiln::Subscription Acquire() const {
        _leases.Set(_leases.Value() + 1);
        return Kiln::Subscription([leases = _leases] { leases.Set(leases.Value() - 1); });
    }
    Kiln::Stream<bool> AnyBusy() const {
        return _leases.Map([](int leases) { return leases > 0; });
    }

private:
    const Kiln::Property<int> _leases{0};
};

} // namespace Quorvel::Tillwick
