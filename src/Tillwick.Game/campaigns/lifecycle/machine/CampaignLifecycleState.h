#pragma once

namespace Quorvel::Tillwick {

// The states of a campaign's machine.
enum class CampaignLifecycleState {
    None,         // waiting for its turn
    LoadAssets,   // loading its skin
    Active,       // offers can show it
    Deactivating, // releasing its skin
    Destroyed,
};

} // namespace Quorvel::Tillwick
