#pragma once

#include "Kiln/canvas/Picture.h"
#include "Kiln/objects/SceneObject.h"
#include "Tillwick.Game/progression/goals/PlayerGoals.h"

#include <string>

namespace Quorvel::Tillwick {

class GameSettings;
class ILocalizationService;

// A row in the panel of the daily goals.
class GoalMenuItem : public Kiln::Component {
    template <class T> using Stream = Kiln::Stream<T>;

public:
    static void Describe(Kiln::ClassInfo& info);
    void SetupGoal(const PlayerGoals::Item& goal) { _goal = goal; }
    static constexpr auto Injection = &GoalMenuItem::SetupGoal;

    // Description
    Stream<Kiln::Picture> Picture() const;
    Stream<std::string> DescText() const;
    Stream<std::string> GemRewardText() const;
    Stream<std::string> ExpRewardText() const;

    // Progress
    Stream<std::string> ProgressText() const { return _goal->State->ProgressNumbers(); }
    Stream<float> ProgressSlider() const { return _goal->State->Progress(); }
    Stream<bool> Completed() const { return _goal->State->Completed; }
    Stream<bool> CooldownOn() const; // waiting for the next goal, after the claimed one has left the screen
    Stream<std::string> CooldownText() const;
    Stream<std::string> SkipQuestion() const; // says when the next goal would come

    void CompleteGoal();
    void RemoveGoal();

private:
    PlayerGoals::Item _goal;
    Kiln::Need<PlayerGoals> _goals{*this};
    Kiln::Need<const GameSettings> _settings{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    Kiln::Property<bool> _isLeaving{false};
};

} // namespace Quorvel::Tillwick
