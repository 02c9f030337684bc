#pragma once

#include "Kiln/container/Container.h"

namespace Quorvel::Tillwick {

// Binds what asks the player to answer a survey.
struct SurveyInstaller {
    void InstallBindings(Kiln::Container& container) const;
};

} // namespace Quorvel::Tillwick
