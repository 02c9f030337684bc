/*
 * Fetches campaigns through the API and maps the response to a Result. Errors become exceptions,
 * so a caller who gets a Result needs to look only at its status and lists.
 */
#include "Quorvel.Kestrun/services/ConfigService.h"

#include "Quorvel.Kestrun/api/IConfigApi.h"
#include "Quorvel.Kestrun/core/LoggerService.h"
#include "Quorvel.Kestrun/rest/HttpStatus.h"

namespace Quorvel::Kestrun {

namespace {

// A missing list becomes an empty one. For segments the difference is kept: no list gives
// HasUpdatedSegmentIds false, and an empty list gives true with no ids.
ConfigService::Result MapResult(const EventsResponse& response) {
    return {response.ContentUnchanged ? ConfigService::ResultStatus::NoChanges
                                      : ConfigService::ResultStatus::DataChanged,
            response.SnapshotId,
            response.SegmentIds.has_value(),
            response.SegmentIds.value_or(std::vector<std::string>()),
            response.CampaignSelectionSignature,
            response.ActiveEvents.value_or(std::vector<EventData>()),
            response.UpcomingEvents.value_or(std::vector<EventData>()),
            response.AbVariants};
}

} // namespace

Kiln::Task<ConfigService::Result> ConfigService::GetCampaigns(Kiln::CancelToken token,
                                                              std::string contentSignature) {
    // The token is checked only here, before the request. A later cancellation doesn't stop the
    // method.
    token.Check();
    const auto response = co_await _api.GetCampaigns(contentSignature);
    if (response.ResponseStatus != HttpStatus::OK)
        throw Kiln::Error("Failed to fetch Kestrun campaigns: " + HttpStatus::Name(response.ResponseStatus));
    LoggerService::Log("[Kestrun] Campaigns loaded from Kestrun");
    co_return MapResult(response);
}

Kiln::Task<ConfigService::Result> ConfigService::RefreshCampaigns(Kiln::CancelToken token,
                                                                  PlayerAttributes properties,
                                                                  std::string campaignSelectionSignature) {
    token.Check();
    const auto response = co_await _api.RefreshCampaigns(properties, campaignSelectionSignature);
    // Status 204 means success without a body here, though GetCampaigns treats it as an error. The
    // result keeps the default NoChanges and empty lists, and returns the caller's signature so
    // that it isn't lost.
    if (response.ResponseStatus == HttpStatus::NoContent)
        co_return Result{.CampaignSelectionSignature = campaignSelectionSignature};
    if (response.ResponseStatus != HttpStatus::OK)
        throw Kiln::Error("Failed to refresh Kestrun campaigns: " +
                          HttpStatus::Name(response.ResponseStatus));
    co_return MapResult(response);
}

} // namespace Quorvel::Kestrun
