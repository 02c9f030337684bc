/*
 * Declares the one source of new goal states, shared by daily and location goals. The two public
 * methods combine the same private steps and differ in the state they build; the factory itself
 * keeps no record of what it made.
 */
#pragma once

#include "Tillwick.Core/network/ITimeService.h"
#include "Tillwick.Game/events/goals/LocationGoalState.h"
#include "Tillwick.Game/progression/goals/PlayerGoalData.h"
#include "Tillwick.Game/progression/goals/PlayerGoalState.h"

#include <memory>
#include <string>

namespace Quorvel::Tillwick {

class GameService;
class GameSettings;
class PlayerData;

// Creates the states of new goals, and draws their targets and crops.
class PlayerGoalsFactory {
public:
    // Keeps references only, so all four objects have to outlive the factory.
    PlayerGoalsFactory(const GameService& game, const PlayerData& player, const GameSettings& settings,
                       const ITimeService& timeService)
        : _game(game), _player(player), _settings(settings), _timeService(timeService) {}

    std::shared_ptr<PlayerGoalState> CreateState(const PlayerGoalData& row) const;
    std::shared_ptr<LocationGoalState> CreateLocationGoalState(const LocationGoalData& row) const;

private:
    BigDouble getStartAmountForGoal(const PlayerGoal& goal) const;
    BigDouble getTargetAmountForGoal(const PlayerGoal& goal) const;
    // For goals whose Amount is a factor of the player's holdings, with a minimum for each
    // currency.
    BigDouble getAmountForMultiplyCurrency(const CurrencyGoal& goal) const;
    // Returns the crop that the goal is about, or an empty text.
    std::string GetRndGoalPlotId(const PlayerGoal& goal) const;
    std::string getRandomUnlockedPlotName() const;
    std::string getRandomNonChosenPlotName() const;

    const GameService& _game;
    const PlayerData& _player;
    const GameSettings& _settings;
    const ITimeService& _timeService;
};

} // namespace Quorvel::Tillwick
