#pragma once

namespace Quorvel::Tillwick {

// How the request for the current campaigns stands.
enum class CampaignFetchStatus { Idle, Fetching, Received, Failed };

} // namespace Quorvel::Tillwick
