#pragma once

#include "Kiln/objects/SceneObject.h"
#include "UIReference/UIReferenceModel.h"

#include <string>

namespace Quorvel::Tillwick {

class GameService;
class ILocalizationService;
class TutorialMenuGate;
class TutorialPlayerGoals;
struct TutorialPlayerGoalItem;

// The tutorial on the HUD: one goal at a time, praise when it is reached, then the next one. Its object is
// destroyed after the last goal, and on farms without a tutorial.
class TutorialManager : public Kiln::Component, public GlobalUiReferenceModel {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(TutorialPlayerGoals* goals, const TutorialMenuGate* gate);
    static constexpr auto Injection = &TutorialManager::Init;
    void OnStart() override;

    Kiln::Stream<bool> IsClear() const;
    Kiln::Stream<int> GoalPhase() const; // 0 while no goal is shown, 1 with one, 2 once it is reached
    Kiln::Stream<std::string> GoalText() const;
    // Whether to show the player how to collect the crop that is waiting.
    Kiln::Stream<bool> ShowsSwiping() const;
    // Shows the next goal after the praise.
    void SetupStep();

private:
    void TutorialCompleted();
    std::string CreateDescription(const TutorialPlayerGoalItem& goal) const;

    Kiln::Need<GameService> _game{*this};
    Kiln::Need<const ILocalizationService> _texts{*this};
    TutorialPlayerGoals* _goals = nullptr;
    const TutorialMenuGate* _gate = nullptr;
};

} // namespace Quorvel::Tillwick
