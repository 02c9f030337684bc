#pragma once

#include "Kiln/scenes/Scenes.h"

namespace Quorvel::Tillwick {

// Installs the services that live as long as the game runs. Part of the first scene.
class InitializerInstaller : public Kiln::ApplicationInstaller {
public:
    void InstallBindings(Kiln::Container& container) override;
};

} // namespace Quorvel::Tillwick
