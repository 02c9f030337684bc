#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/events/goals/EventGoalItemsFactory.h"

#include <string>

namespace Quorvel::Tillwick {

class ILocalizationService;

// A goal of an event, for a view to show. What it pays shows a RewardView.
class EventGoalItem : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<std::string> Description() const;
    Kiln::Stream<bool> Completed() const { return _goal->State->Completed; }
    Kiln::Stream<std::string> CompletedTrigger() const; // for an Animator, each time it is completed
    Kiln::Stream<std::string> CurrentAmount() const;
    Kiln::Stream<std::string> TargetAmount() const;
    Kiln::Stream<std::string> ProgressNumbers() const; // "3 / 10"
    Kiln::Stream<float> Progress() const;
    // The path of the template that stands for it among the marks of all goals; nothing when it has none.
    static constexpr const char* EventStatusResourcePath =
        "Events/Goals/Status/eventStatusBarGoalItem{0}"; // by name
    Kiln::Stream<std::string> StatusArtPath() const;
    // The same for the prize that all goals bring together: without a look of its own it is the reward's
    // picture.
    Kiln::Stream<std::string> MainRewardPath() const;

private:
    Kiln::Need<const LocationGoalItem> _goal{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
};

} // namespace Quorvel::Tillwick
