#pragma once

#include "Tillwick.Core/scene/GameInstantiator.h"
#include "Tillwick.Core/ui/SlerpManager.h"
#include "Tillwick.Game/progression/goals/PlayerGoals.h"
#include "UIReference/UIReferenceModel.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

class Banners;
class ILocalizationService;

// The panel of the daily goals. It works while it is hidden too: the button that opens it shows what waits
// there, and banners tell of goals that are reached.
class GoalUIManager : public Kiln::Component, public GlobalUiReferenceModel {
public:
    static void Describe(Kiln::ClassInfo& info);
    void Init(GameService& game, PlayerGoals& goals, const GameInstantiator& instantiator,
              const ILocalizationService& texts);
    static constexpr auto Injection = &GoalUIManager::Init;
    void OnDisabled() override;

    // Whether something waits in the panel: a reward, or else goals that the player hasn't seen.
    Kiln::Stream<bool> ShowsBadge() const;
    Kiln::Stream<bool> ShowsIntroduction() const;
    Kiln::Stream<float> MegaProgress() const; // of the nine claims for a rainbow
    Kiln::Stream<std::string> MegaSteps() const;
    Kiln::Stream<std::string> RainbowCooldown() const;

    // The introduction was read: the first goals come.
    void MarkFTUESeen();

private:
    void WatchState();
    void ShowGoal(const PlayerGoals::Item& goal);
    void MarkCurrentGoalsAsSeen();
    void SlerpRewardParticles(const PlayerGoalItem& goal);
    void Fly(const Kiln::Ref<SlerpManager>& slerps, const PlayerGoalItem& goal, int count);
    void ShowBanner(const std::string& textKey);
    Kiln::SceneObject& NodeOf(const PlayerGoalItem& goal) const;

    GameService* _game = nullptr;
    PlayerGoals* _goals = nullptr;
    const GameInstantiator* _instantiator = nullptr;
    const ILocalizationService* _texts = nullptr;
    const Kiln::Property<bool> _hasNewGoals{false};

    ObjectTemplate _goalPrefab;
    std::vector<Kiln::Ref<Kiln::SceneObject>> _goalNodes; // where the rows stand, by slot
    Kiln::Ref<SlerpManager> _xpSlerps;
    Kiln::Ref<SlerpManager> _gemSlerps;
    Kiln::Ref<Banners> _banners;
};

} // namespace Quorvel::Tillwick
