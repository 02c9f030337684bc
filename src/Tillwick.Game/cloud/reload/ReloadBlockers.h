#pragma once

#include "Kiln/streams/Property.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// Keeps new campaigns from loading the farm anew while something goes on that would be lost:
//
//     _lease = blockers.Acquire("Harvest");
//     ...
//     _lease.End();
class ReloadBlockers {
public:
    using Lease = Kiln::Subscription;

    // Until the lease ends. The owner's name tells developers what a reload waits for.
    Lease Acquire(const std::string& owner = "unnamed") const;
    bool AnyBusy() const { return !_owners.Value().empty(); }
    // "Interstitial, ChainOffer:window"
    std::string Owners() const;

private:
    const Kiln::Property<std::vector<std::string>> _owners;
};

} // namespace Quorvel::Tillwick
