#include "Tillwick.Game/cloud/reload/ReloadBlockers.h"

#include "Kiln/base/Text.h"

#include <algorithm>

namespace Quorvel::Tillwick {

ReloadBlockers::Lease ReloadBlockers::Acquire(const std::string& owner) const {
    auto owners = _owners.Value();
    owners.push_back(owner);
    _owners.Set(owners);
    return Lease([all = _owners, owner] {
        auto others = all.Value();
        others.erase(std::ranges::find(others, owner));
        all.Set(others);
    });
}

std::string ReloadBlockers::Owners() const { return Kiln::Join(_owners.Value(), ", "); }

} // namespace Quorvel::Tillwick
