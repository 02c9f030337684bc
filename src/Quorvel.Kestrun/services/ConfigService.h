#pragma once

#include "Kiln/tasks/Task.h"
#include "Quorvel.Kestrun/PlayerAttribute.h"
#include "Quorvel.Kestrun/api/ConfigRecords.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Quorvel::Kestrun {

class IConfigApi;

// Requests campaigns, and saves callers from checking statuses and missing lists.
class ConfigService {
public:
    enum class ResultStatus { NoChanges, DataChanged };

    struct Result {
        ResultStatus Status = ResultStatus::NoChanges;
        std::int64_t SnapshotId = 0;
        bool HasUpdatedSegmentIds = false; // whether the response had the list, even an empty one
        std::vector<std::string> SegmentIds;
        std::string CampaignSelectionSignature;
        std::vector<EventData> ActiveEvents;
        std::vector<EventData> UpcomingEvents;
        std::vector<std::string> AbVariants;
    };

    explicit ConfigService(IConfigApi& api) : _api(api) {}

    // Both fail if the response is an error. A request that has been sent can't be cancelled.
    Kiln::Task<Result> GetCampaigns(Kiln::CancelToken token, std::string contentSignature);
    Kiln::Task<Result> RefreshCampaigns(Kiln::CancelToken token, PlayerAttributes properties,
                                        std::string campaignSelectionSignature);

private:
    IConfigApi& _api;
};

} // namespace Quorvel::Kestrun
