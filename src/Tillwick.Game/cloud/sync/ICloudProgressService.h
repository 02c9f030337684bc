#pragma once

#include "Kiln/tasks/Task.h"
#include "Tillwick.Core/player/CloudProgress.h"

#include <string>

namespace Quorvel::Tillwick {

// The progress that the backend keeps for the player, as the text of a save.
class ICloudProgressService {
public:
    virtual ~ICloudProgressService() = default;
    virtual Kiln::Task<UploadOutcome> UploadAsync(std::string json, std::string reason,
                                                  bool overwriteServer) = 0;
    virtual Kiln::Task<DownloadOutcome> DownloadProgressAsync() = 0;
    // Whether the server took the copy uploaded last as the accepted one.
    virtual Kiln::Task<bool> AcceptServerCopyAsync() = 0;
};

} // namespace Quorvel::Tillwick
