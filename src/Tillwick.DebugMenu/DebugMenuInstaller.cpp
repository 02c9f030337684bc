#include "Kiln/base/PreferencesStore.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/scenes/ExtraInstaller.h"
#include "Tillwick.DebugMenu/DebugSettings.h"

namespace Quorvel::Tillwick {

// In programs with the debug menu, the services use the settings that testers make there.
static void InstallBindings(Kiln::Container& container) {
    if (!container.Parent()) {
        container.Bind<DebugSettings, DebugSyncSettings>();
        container.Bind<DebugAdSettings, IMaxConfig>();
    } else if (Kiln::Engine::Current().scenes.Name() == "Main") {
        container.BindAlias<IMaxConfig, DebugAdSettings>(); // instead of the main scene's GameSettings
    }
}
static const Kiln::ExtraInstaller installer(InstallBindings);

} // namespace Quorvel::Tillwick
