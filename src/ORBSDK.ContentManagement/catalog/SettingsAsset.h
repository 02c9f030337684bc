#pragma once

#include "Kiln/objects/Ref.h"

namespace Quorvel {

// Base of assets that hold values.
class SettingsAsset : public Kiln::Destroyable {
public:
    virtual ~SettingsAsset() = default;
};

// Registers a bundle by its mere presence. It has no values.
class DistributionContentManifest : public SettingsAsset {};

} // namespace Quorvel
