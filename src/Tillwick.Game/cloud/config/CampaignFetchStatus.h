#pragma once

namespace Quorvel::Tillwick {

// The state of the latest request for campaigns.
enum class CampaignFetchStatus { Idle, Fetching, Received, Failed };

// The result of such a request. Held: there are new campaigns, either waiting or already in use.
enum class CampaignRefreshOutcome { Failed, Unchanged, Held };

} // namespace Quorvel::Tillwick
