#pragma once

namespace Kiln {
class Container;
} // namespace Kiln

namespace Quorvel::Tillwick {

// The first installer binds what lives as long as the game, the second what belongs to a farm.
struct CampaignContentInstaller {
    void InstallBindings(Kiln::Container& container) const;
};
struct CampaignContentMainInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
