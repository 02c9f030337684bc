#pragma once

#include <cstdint>
#include <string>

namespace Quorvel {

// One side of the choice between the device's progress and the cloud's, as shown to the player.
struct CloudSyncSnapshotData {
    std::int32_t Level = 0;
    std::string Score;
    std::string Gems;
    std::string LastPlayed;
    std::int64_t LastSavedTicks = 0; // only for the cloud's progress
};

enum class CloudFailureKind { None, Timeout, ServerError };

// The result of uploading or downloading the progress. After a conflict or a download, it contains the
// server's copy. If IsForcedByServer, this device must take over that copy.
template <class Direction> struct CloudOutcome {
    enum class Kind { Ok, Conflict, Failure };

    Kind Outcome = Kind::Failure;
    std::string CloudJson;
    bool IsForcedByServer = false;
    CloudFailureKind FailureKind = CloudFailureKind::None;
};
using UploadOutcome = CloudOutcome<struct Upload>;
using DownloadOutcome = CloudOutcome<struct Download>;

} // namespace Quorvel
