#pragma once

namespace Quorvel::Tillwick {

// How the request for the current campaigns stands.
enum class CampaignFetchStatus { Idle, Fetching, Received, Failed };

// What has come of such a request: new campaigns are held until they can be used.
enum class CampaignRefreshOutcome { Failed, Unchanged, Held };

} // namespace Quorvel::Tillwick
