/*
 * Tracks the open leases as a list of owner names.
 */
#include "Tillwick.Game/cloud/reload/ReloadBlockers.h"

#include "Kiln/base/Text.h"

#include <algorithm>

namespace Quorvel::Tillwick {

ReloadBlockers::Lease ReloadBlockers::Acquire(const std::string& owner) {
    _owners->push_back(owner);
    // Two leases may share a name: each erases one matching entry, so AnyBusy stays true until
    // both end.
    return Lease([owners = _owners, owner] { owners->erase(std::ranges::find(*owners, owner)); });
}

std::string ReloadBlockers::Owners() const { return Kiln::Join(*_owners, ", "); }

} // namespace Quorvel::Tillwick
