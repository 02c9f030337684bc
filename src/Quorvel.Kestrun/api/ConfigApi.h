#pragma once

#include "Quorvel.Kestrun/api/IConfigApi.h"

namespace Quorvel::Kestrun {

class SessionAwareApiService;

class ConfigApi : public IConfigApi {
public:
    explicit ConfigApi(SessionAwareApiService& apiService) : _apiService(apiService) {}

    Kiln::Task<EventsResponse> GetCampaigns(std::string contentSignature) override;
    Kiln::Task<EventsResponse> RefreshCampaigns(const PlayerAttributes& properties,
                                                std::string campaignSelectionSignature) override;
    Kiln::Task<ConfigurationResponse> GetEnvironments() override;

private:
    SessionAwareApiService& _apiService;
};

} // namespace Quorvel::Kestrun
