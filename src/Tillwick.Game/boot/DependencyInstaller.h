#pragma once

#include "Kiln/scenes/Scenes.h"
#include "Tillwick.Core/ui/SlerpManager.h"

namespace Quorvel::Tillwick {

// The services of one visit to a farm. They are made again whenever the main scene is loaded.
class DependencyInstaller : public Kiln::SceneInstaller {
public:
    static void Describe(Kiln::ClassInfo& info);
    void InstallBindings(Kiln::Container& container) override;

private:
    Kiln::Ref<SlerpManager> _coinSlerps;
    Kiln::Ref<SlerpManager> _sunSlerps;
};

} // namespace Quorvel::Tillwick
