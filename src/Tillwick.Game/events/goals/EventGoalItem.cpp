/*
 * Turns a goal's data and state into streams that views can bind to by the names listed in
 * Describe. Amounts and progress come from the goal's state. Texts and template paths are built
 * from the goal's name, so renaming a goal also changes which translation and art it finds.
 */
#include "Tillwick.Game/events/goals/EventGoalItem.h"

#include "Kiln/base/Format.h"
#include "Kiln/engine/Engine.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/numbers/PlayerNumbers.h"
#include "Tillwick.Game/texts/ILocalizationService.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventGoalItem> listed;

void EventGoalItem::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EventGoalItem>(info)
        .Member("Description", &EventGoalItem::Description)
        .Member("Completed", &EventGoalItem::Completed)
        .Member("CompletedTrigger", &EventGoalItem::CompletedTrigger)
        .Member("CurrentAmount", &EventGoalItem::CurrentAmount)
        .Member("TargetAmount", &EventGoalItem::TargetAmount)
        .Member("ProgressNumbers", &EventGoalItem::ProgressNumbers)
        .Member("Progress", &EventGoalItem::Progress)
        .Member("StatusArtPath", &EventGoalItem::StatusArtPath)
        .Member("MainRewardPath", &EventGoalItem::MainRewardPath);
}

// The second argument is the plot number for an UnlockSpecificPlotGoal. For other goals the cast
// gives null and the argument is an empty string, so the text always receives two arguments.
Kiln::Stream<std::string> EventGoalItem::Description() const {
    const auto* bed = dynamic_cast<const UnlockSpecificPlotGoal*>(_goal->Data->Goal.get());
    return Kiln::Just(_texts->Text(
        "events.goal.description." + _goal->Data->Name,
        {PlayerNumbers::Amount(_goal->State->TargetAmount), bed ? std::to_string(bed->Plot) : ""}));
}

// Only true passes the filter, so a goal that is still open sends no trigger.
Kiln::Stream<std::string> EventGoalItem::CompletedTrigger() const {
    return Completed().Filter(RXExt::IsTrue).Map([](bool) { return std::string("EventGoalComplete"); });
}

// Formats the amount anew each time the state changes, while TargetAmount is formatted once per
// call.
Kiln::Stream<std::string> EventGoalItem::CurrentAmount() const {
    return _goal->State->CurrentAmount.Map([](BigDouble amount) { return PlayerNumbers::Amount(amount); });
}

Kiln::Stream<std::string> EventGoalItem::TargetAmount() const {
    return Kiln::Just(PlayerNumbers::Amount(_goal->State->TargetAmount));
}

Kiln::Stream<std::string> EventGoalItem::ProgressNumbers() const { return _goal->State->ProgressNumbers(); }

Kiln::Stream<float> EventGoalItem::Progress() const { return _goal->State->Progress(); }

// A goal named "Corn" looks for "Events/Goals/Status/eventStatusBarGoalItemCorn". Whether the
// template exists is checked at the call, not when somebody subscribes.
Kiln::Stream<std::string> EventGoalItem::StatusArtPath() const {
    const auto path = Kiln::Format(EventStatusResourcePath, _goal->Data->Name);
    return Kiln::Engine::Current().templates.Has(path) ? Kiln::Just(path) : Kiln::Nothing<std::string>();
}

// Unlike StatusArtPath, this sends a path in either case: the goal's own template if there is one,
// or else the shared "Events/Prize".
Kiln::Stream<std::string> EventGoalItem::MainRewardPath() const {
    const auto path = "Events/MainRewards/" + _goal->Data->Name;
    return Kiln::Just(Kiln::Engine::Current().templates.Has(path) ? path : "Events/Prize");
}

} // namespace Quorvel::Tillwick
