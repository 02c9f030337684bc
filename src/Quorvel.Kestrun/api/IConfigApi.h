#pragma once

#include "Kiln/tasks/Task.h"
#include "Quorvel.Kestrun/PlayerAttribute.h"
#include "Quorvel.Kestrun/api/ConfigRecords.h"

#include <string>

namespace Quorvel::Kestrun {

// Requests the backend's campaigns. The signatures are those of the last response, or empty.
class IConfigApi {
public:
    virtual ~IConfigApi() = default;
    virtual Kiln::Task<EventsResponse> GetCampaigns(std::string contentSignature) = 0;
    // Makes the backend choose the campaigns again, after the player's attributes have changed.
    virtual Kiln::Task<EventsResponse> RefreshCampaigns(const PlayerAttributes& properties,
                                                        std::string campaignSelectionSignature) = 0;
    virtual Kiln::Task<ConfigurationResponse> GetEnvironments() = 0;
};

} // namespace Quorvel::Kestrun
