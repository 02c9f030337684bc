#pragma once

namespace Quorvel::Tillwick {

// Whether the survey has asked since the game was started. It outlives the farms that are shown meanwhile.
struct SurveyRunState {
    bool HasExposedThisRun = false;
    void MarkExposed() { HasExposedThisRun = true; }
};

} // namespace Quorvel::Tillwick
