/*
 * Reloads the farm when newer config waits and a quiet moment comes, and publishes the held config
 * as a farm loads.
 */
#include "Tillwick.Game/cloud/reload/ConfigReloader.h"

#include "Tillwick.Core/log/NonFatalException.h"
#include "Tillwick.Game/cloud/config/ConfigsSettingsManager.h"
#include "Tillwick.Game/cloud/reload/ReloadSafeState.h"
#include "Tillwick.Game/farm/GameService.h"

namespace Quorvel::Tillwick {

void ConfigReloader::Initialize() {
    // SwitchMap drops the wait for a safe moment when needed turns false, so a reload that is no
    // longer wanted can't fire later.
    _reloads =
        _settings.NeedReload()
            .SwitchMap([this](bool needed) { return needed ? _safeState.WhenSafe() : Kiln::Stream<bool>(); })
            .Subscribe([this](bool) { ReloadMain(); });
}

void ConfigReloader::ReloadMain() {
    RunReported("[RemoteConfig] ReloadMain threw; held config stays held until the next reload",
                [this] { _game.Current()->ReloadMain(); });
}

void ConfigReloader::ApplyForNewMain() { _settings.ApplyHeldForReload(); }

} // namespace Quorvel::Tillwick
