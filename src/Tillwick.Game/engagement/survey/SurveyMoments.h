#pragma once

#include "Kiln/container/Lifecycle.h"
#include "Kiln/streams/Property.h"
#include "Tillwick.Game/ui/menus/Menu.h"

namespace Quorvel::Tillwick {

class DailyLoginService;
class GameService;
class PlayerGoals;
class UIState;

enum class SurveyMoment {
    ShopClosed,
    ProgressScreenClosed,
    MapClosed,
    DailyRewardCollected,
    GoalClaimed,
    HarvestFinished,
    ArrivedFromEventFarm,
};

// Knows when a player has just finished something and may have time for a question.
class SurveyMoments : public Kiln::IInitializable, public Kiln::IDisposable {
public:
    SurveyMoments(const GameService& game, const UIState& uiState, const DailyLoginService& calendar,
                  const PlayerGoals& goals)
        : _game(game), _uiState(uiState), _calendar(calendar), _goals(goals) {}
    void Initialize() override;
    void Dispose() override { _subscriptions.End(); }

    const Kiln::Subject<SurveyMoment> Moments;

private:
    void OnMenuChanged(MenuId previous, MenuId current);
    void OnSceneStarted() const;

    const GameService& _game;
    const UIState& _uiState;
    const DailyLoginService& _calendar;
    const PlayerGoals& _goals;
    bool _hasClaimed = false; // a daily reward or a goal, in the menu that is open
    Kiln::Subscriptions _subscriptions;
};

} // namespace Quorvel::Tillwick
