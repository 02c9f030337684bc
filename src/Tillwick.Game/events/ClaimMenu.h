#pragma once

#include "Tillwick.Game/events/EventRunner.h"
#include "Tillwick.Game/ui/menus/Menu.h"

namespace Quorvel::Tillwick {

// A popup about one event. Its components can ask for the EventRunner.
using EventRunnerMenu = SingleItemContextMenu<EventRunner>;

// A screen about an event and its rewards. Its components can ask for the EventRunner, its EventConfig, the
// texts of that event (LocalizationService) and its EventRewardService.
class ClaimMenu : public ContextedMenu {
public:
    ClaimMenu(Tillwick::MenuId id, Tillwick::MenuType type, std::shared_ptr<EventRunner> runner)
        : ContextedMenu(id, type), Runner(std::move(runner)) {}
    void BindContext(Kiln::Container& container) const override;

    const std::shared_ptr<EventRunner> Runner;
};

} // namespace Quorvel::Tillwick
