/*
 * Stores the player's attributes and raises the version only when the new ones differ.
 */
#include "Tillwick.Game/cloud/login/SegmentationAttributes.h"

#include <utility>

namespace Quorvel::Tillwick {

bool SegmentationAttributes::SetPlayerProperties(Kestrun::PlayerAttributes properties) {
    // Compared before the move below, which takes the contents of both sides.
    const bool hasChanges = properties != _properties;
    _properties = std::move(properties);
    if (hasChanges) ++_version;
    return hasChanges;
}

} // namespace Quorvel::Tillwick
