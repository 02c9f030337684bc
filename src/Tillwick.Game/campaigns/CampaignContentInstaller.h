#pragma once

namespace Kiln {
class Container;
} // namespace Kiln

namespace Quorvel::Tillwick {

// Campaigns live as long as the game, and what the farm goes by as long as the farm.
class CampaignContentInstaller {
public:
    void InstallBindings(Kiln::Container& container) const;
};
class CampaignContentMainInstaller {
public:
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
