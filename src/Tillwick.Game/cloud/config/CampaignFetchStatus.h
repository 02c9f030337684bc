#pragma once

namespace Quorvel::Tillwick {

// The state of the latest request for campaigns.
enum class CampaignFetchStatus { Idle, Fetching, Received, Failed };

// The result of a request for campaigns. Held means that it brought new ones, which are already in use or
// wait for the next farm.
enum class CampaignRefreshOutcome { Failed, Unchanged, Held };

} // namespace Quorvel::Tillwick
