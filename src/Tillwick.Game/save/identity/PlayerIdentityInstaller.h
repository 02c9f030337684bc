#pragma once

#include "Kiln/container/Container.h"
#include "Tillwick.Game/save/identity/CrashlyticsLocalPlayerIdReporter.h"
#include "Tillwick.Game/save/identity/PlayerIdentityReconciler.h"

namespace Quorvel::Tillwick {

// Binds the services that pass the player's id to outside services.
class PlayerIdentityInstaller {
public:
    void InstallBindings(Kiln::Container& container) const {
        container.Bind<CrashlyticsLocalPlayerIdReporter>().AtStart();
        container.Bind<PlayerIdentityReconciler>().AtStart();
    }
};

} // namespace Quorvel::Tillwick
