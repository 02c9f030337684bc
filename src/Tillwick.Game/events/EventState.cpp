#include "Tillwick.Game/events/EventState.h"

namespace Quorvel::Tillwick {

EventState::EventState(std::shared_ptr<const EventConfig> config)
    : Config(std::move(config)),
      PlayerGoalStep(Config->ID == EventConfig::MAIN_CONFIG()->ID ? 0 : tutorialCompleted) {}

} // namespace Quorvel::Tillwick
