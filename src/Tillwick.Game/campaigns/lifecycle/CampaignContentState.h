#pragma once

namespace Quorvel::Tillwick {

// The state of a campaign, as offers see it.
enum class CampaignContentState {
    Unknown, // not published
    Waiting, // for its start, or for another campaign of its type
    Loading,
    Ready,
    Failed,
    Ended,
};

} // namespace Quorvel::Tillwick
