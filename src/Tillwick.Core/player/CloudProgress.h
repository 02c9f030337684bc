#pragma once

#include <cstdint>
#include <string>

namespace Quorvel {

// What the choice between the device's progress and the cloud's shows of one of them.
struct CloudSyncSnapshotData {
    std::int32_t Level = 0;
    std::string Score;
    std::string LastPlayed;
    std::int64_t LastSavedTicks = 0; // of the cloud's
};

enum class CloudFailureKind { None, Timeout, ServerError };

// How an upload or a download of the progress ended. With a conflict, and after a download, the server's copy
// comes along; it may demand that its copy be taken.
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
