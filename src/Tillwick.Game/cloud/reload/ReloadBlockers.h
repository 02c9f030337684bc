#pragma once

#include "Kiln/streams/Property.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// Prevents reloads of the farm for new campaigns while something is under way that would be lost:
//
//     _lease = blockers.Acquire("Harvest");
//     ...
//     _lease.End();
class ReloadBlockers {
public:
    using Lease = Kiln::Subscription;

    // Blocks reloads until the lease ends. The owner's name shows developers what a reload waits for.
    Lease Acquire(const std::string& owner = "unnamed") const;
    bool AnyBusy() const { return !_owners.Value().empty(); }
    // The owners of all leases, such as "Interstitial, ChainOffer:window".
    std::string Owners() const;

private:
    const Kiln::Property<std::vector<std::string>> _owners;
};

} // namespace Quorvel::Tillwick
