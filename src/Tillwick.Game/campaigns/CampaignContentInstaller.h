#pragma once

namespace Kiln {
class Container;
} // namespace Kiln

namespace Quorvel::Tillwick {

// Campaigns live as long as the game, and what the farm goes by as long as the farm.
struct CampaignContentInstaller {
    void InstallBindings(Kiln::Container& container) const;
};
struct CampaignContentMainInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
