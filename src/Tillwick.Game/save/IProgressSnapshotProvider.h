#pragma once

#include "Kiln/streams/Property.h"

#include <cstdint>
#include <string>

namespace Quorvel::Tillwick {

// The player's progress as it was saved.
struct ProgressSnapshot {
    std::string Json;
    std::int64_t LastSaved = 0;
    std::string Reason;
};

// Tells of the player's progress to those who send it on.
class IProgressSnapshotProvider {
public:
    virtual ~IProgressSnapshotProvider() = default;
    // The last save of the record that stands on the disk, and each one from then on.
    virtual Kiln::ReadOnlyProperty<ProgressSnapshot> SavedSnapshots() const = 0;
};

} // namespace Quorvel::Tillwick
