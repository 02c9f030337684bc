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

// Informs other services, such as the cloud's sync, of each save.
class IProgressSnapshotProvider {
public:
    virtual ~IProgressSnapshotProvider() = default;
    // Sends the last save of the record that reached the disk, then each new one.
    virtual Kiln::ReadOnlyProperty<ProgressSnapshot> SavedSnapshots() const = 0;
};

} // namespace Quorvel::Tillwick
