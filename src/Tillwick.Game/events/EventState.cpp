#include "Tillwick.Game/events/EventState.h"

#include "Tillwick.Game/progression/TutorialStepRules.h"

namespace Quorvel::Tillwick {

// Starts the main config's tutorial at step 0 and marks it completed for any other. Config is
// declared before PlayerGoalStep, so its id can be read here.
EventState::EventState(std::shared_ptr<const EventConfig> config)
    : Config(std::move(config)), PlayerGoalStep(Config->ID == EventConfig::MAIN_CONFIG()->ID
                                                    ? 0
                                                    : static_cast<std::int32_t>(TutorialStep::completed)) {}

} // namespace Quorvel::Tillwick
