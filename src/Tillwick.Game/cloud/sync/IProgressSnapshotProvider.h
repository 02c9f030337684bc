#pragma once

#include "Kiln/streams/Stream.h"

#include <string>

namespace Quorvel::Tillwick {

// Tells the cloud's side what the game saves.
class IProgressSnapshotProvider {
public:
    virtual ~IProgressSnapshotProvider() = default;
    // The JSON text of each save.
    virtual Kiln::Stream<std::string> SavedSnapshots() const = 0;
};

} // namespace Quorvel::Tillwick
