#pragma once

#include "Kiln/streams/Property.h"
#include "Kiln/tasks/Routine.h"

#include <functional>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// The state of a loading step.
enum class LoadingStatus {
    Loading,     // look again in the next frame
    Ready,       // run the next step
    StopLoading, // the game does not start
    Restart,     // run the step again
};

// Runs the loading steps one after the other.
class LoadingManager {
public:
    using DoLoadingStep = std::function<LoadingStatus()>;
    using DoLoadingStepAsync = std::function<Kiln::Stream<LoadingStatus>()>;

    void AddLoadingStep(int progress, std::string name, DoLoadingStep step);
    void AddLoadingStepAsync(int progress, std::string name, DoLoadingStepAsync step);

    // The manager must outlive the routine. A step that fails is logged, and the next one runs.
    Kiln::Routine StartLoading();
    Kiln::Property<int> Progress{0}; // in percent

private:
    struct LoadingStep {
        DoLoadingStepAsync Action;
        std::string Name;
        int Progress;
    };

    Kiln::Subscription Begin(const LoadingStep& step, LoadingStatus& status) const;

    std::vector<LoadingStep> _loadingSteps;
};

} // namespace Quorvel::Tillwick
