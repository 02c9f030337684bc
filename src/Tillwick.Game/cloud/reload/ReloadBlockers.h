#pragma once

#include "Kiln/streams/Subscription.h"

#include <memory>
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
    Lease Acquire(const std::string& owner = "unnamed");
    bool AnyBusy() const { return !_owners->empty(); }
    // The owners of all leases, such as "Interstitial, ChainOffer:window".
    std::string Owners() const;

private:
    // Shared with the leases, which may outlive this object.
    const std::shared_ptr<std::vector<std::string>> _owners = std::make_shared<std::vector<std::string>>();
};

} // namespace Quorvel::Tillwick
