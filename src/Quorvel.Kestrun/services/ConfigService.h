#pragma once

#include "Kiln/tasks/Task.h"
#include "Quorvel.Kestrun/PlayerAttribute.h"
#include "Quorvel.Kestrun/api/ConfigRecords.h"

#include <cstdint>
#include <string>
#include <vector>

namespace Quorvel::Kestrun {

class IConfigApi;

// The campaigns in a form that needs no look at statuses and missing lists.
class ConfigService {
public:
    enum class ResultStatus { NoChanges, DataChanged };

    struct Result {
        ResultStatus Status = ResultStatus::NoChanges;
        std::int64_t SnapshotId = 0;
        bool HasUpdatedSegmentIds = false; // the list came with the answer, though it may be empty
        std::vector<std::string> SegmentIds;
        std::string CampaignSelectionSignature;
        std::vector<EventData> ActiveEvents;
        std::vector<EventData> UpcomingEvents;
        std::vector<std::string> AbVariants;
    };

    explicit ConfigService(IConfigApi& api) : _api(api) {}

    // Both fail when the backend answers with an error. Once sent, a request can't be cancelled.
    Kiln::Task<Result> GetCampaigns(Kiln::CancelToken token, std::string contentSignature);
    Kiln::Task<Result> RefreshCampaigns(Kiln::CancelToken token, PlayerAttributes properties,
                                        std::string campaignSelectionSignature);

private:
    IConfigApi& _api;
};

} // namespace Quorvel::Kestrun
