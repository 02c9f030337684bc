#pragma once

#include "Kiln/tasks/Task.h"
#include "Quorvel.Kestrun/PlayerAttribute.h"
#include "Quorvel.Kestrun/api/ConfigRecords.h"

#include <string>

namespace Quorvel::Kestrun {

// The campaigns that the backend runs. The signatures are those of the last answer, or empty.
class IConfigApi {
public:
    virtual ~IConfigApi() = default;
    virtual Kiln::Task<EventsResponse> GetCampaigns(std::string contentSignature) = 0;
    // Has the campaigns chosen anew for a player who has changed.
    virtual Kiln::Task<EventsResponse> RefreshCampaigns(const PlayerAttributes& properties,
                                                        std::string campaignSelectionSignature) = 0;
    virtual Kiln::Task<ConfigurationResponse> GetEnvironments() = 0;
};

} // namespace Quorvel::Kestrun
