#pragma once

#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/events/goals/EventGoalItemsFactory.h"

#include <string>

namespace Quorvel::Tillwick {

class ILocalizationService;

// An event's goal as views show it. A RewardView shows its reward.
class EventGoalItem : public Kiln::Component {
public:
    static void Describe(Kiln::ClassInfo& info);

    Kiln::Stream<std::string> Description() const;
    Kiln::Stream<bool> Completed() const { return _goal->State->Completed; }
    Kiln::Stream<std::string> CompletedTrigger() const; // trigger for an Animator, once completed
    Kiln::Stream<std::string> CurrentAmount() const;
    Kiln::Stream<std::string> TargetAmount() const;
    Kiln::Stream<std::string> ProgressNumbers() const; // "3 / 10"
    Kiln::Stream<float> Progress() const;
    // The path of the template for the goal's mark in the status bar. Sends nothing if there is none.
    static constexpr const char* EventStatusResourcePath =
        "Events/Goals/Status/eventStatusBarGoalItem{0}"; // {0} is the goal's name
    Kiln::Stream<std::string> StatusArtPath() const;
    // The path of the template for the main prize. By default, it shows the reward's picture.
    Kiln::Stream<std::string> MainRewardPath() const;

private:
    Kiln::Need<const LocationGoalItem> _goal{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
};

} // namespace Quorvel::Tillwick
