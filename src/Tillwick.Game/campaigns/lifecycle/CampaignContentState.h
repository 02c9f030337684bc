#pragma once

namespace Quorvel::Tillwick {

// How far a campaign is, as its offer sees it.
enum class CampaignContentState {
    Unknown, // nothing of it is published
    Waiting, // for its time, or for another campaign of its type
    Loading,
    Ready,
    Failed,
    Ended,
};

} // namespace Quorvel::Tillwick
