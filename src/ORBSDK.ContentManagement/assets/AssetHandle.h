#pragma once

#include "Kiln/objects/Ref.h"

#include <memory>

namespace Quorvel {

// A hold on a loaded asset, which stays in memory as long as there is one.
struct AssetHold {
    std::shared_ptr<Kiln::Mortal> Asset;
};
using AssetHandle = std::shared_ptr<const AssetHold>;

} // namespace Quorvel
