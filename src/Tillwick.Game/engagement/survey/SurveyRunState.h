#pragma once

namespace Quorvel::Tillwick {

// Whether the survey has been shown in this run of the game, on whatever farm.
struct SurveyRunState {
    bool HasExposedThisRun = false;
    void MarkExposed() { HasExposedThisRun = true; }
};

} // namespace Quorvel::Tillwick
