#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds the services that ask the player to take a survey.
struct SurveyInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
