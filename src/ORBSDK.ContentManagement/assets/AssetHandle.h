#pragma once

#include "Kiln/objects/Ref.h"

#include <memory>

namespace Quorvel {

// Keeps a loaded asset in memory. The asset is freed when its last AssetHold is destroyed.
struct AssetHold {
    std::shared_ptr<Kiln::Destroyable> Asset;
};
using AssetHandle = std::shared_ptr<const AssetHold>;

} // namespace Quorvel
