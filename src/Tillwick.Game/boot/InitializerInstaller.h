#pragma once

#include "Kiln/scenes/Scenes.h"

namespace Quorvel::Tillwick {

// The services that live as long as the game runs. It stands in the first scene.
class InitializerInstaller : public Kiln::ApplicationInstaller {
public:
    void InstallBindings(Kiln::Container& container) override;
};

} // namespace Quorvel::Tillwick
