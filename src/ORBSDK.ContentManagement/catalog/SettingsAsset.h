#pragma once

#include "Kiln/objects/Ref.h"

namespace Quorvel {

// Base of assets that hold values.
class SettingsAsset : public Kiln::Mortal {
public:
    virtual ~SettingsAsset() = default;
};

// Makes a bundle known. It needs no values for that.
class DistributionContentManifest : public SettingsAsset {};

} // namespace Quorvel
