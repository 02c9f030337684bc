#pragma once

namespace Quorvel::Tillwick {

// How far a campaign's machine is.
enum class CampaignLifecycleState {
    None,         // it waits for its turn
    LoadAssets,   // its skin is coming
    Active,       // offers can show it
    Deactivating, // it lets go of its skin
    Destroyed,
};

} // namespace Quorvel::Tillwick
