/*
 * Turns a row of the goal table into a fresh state, for daily goals and for location goals alike.
 * Start amount, target and crop are each worked out from the row's goal and the player's present
 * farm and holdings. They are fixed in the state from then on, so a later change of holdings
 * doesn't move a target.
 */
#include "Tillwick.Game/progression/goals/PlayerGoalsFactory.h"

#include "Kiln/base/Random.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static std::string PickAny(const std::vector<std::string>& crops) {
    // There is nothing to pick from an empty list, but a goal about a crop still needs a name.
    if (crops.empty()) return "Carrots";
    return Kiln::Random::Shared().PickFrom(crops);
}

std::shared_ptr<PlayerGoalState> PlayerGoalsFactory::CreateState(const PlayerGoalData& row) const {
    return std::make_shared<PlayerGoalState>(row.id, getStartAmountForGoal(*row.Goal),
                                             getTargetAmountForGoal(*row.Goal), 0.0F, false, false,
                                             _timeService.NowUTC().Ticks(), GetRndGoalPlotId(*row.Goal));
}

std::shared_ptr<LocationGoalState>
PlayerGoalsFactory::CreateLocationGoalState(const LocationGoalData& row) const {
    return std::make_shared<LocationGoalState>(row.id, getStartAmountForGoal(*row.Goal),
                                               getTargetAmountForGoal(*row.Goal), GetRndGoalPlotId(*row.Goal),
                                               false);
}

// A goal to unlock plots starts with those that are already unlocked.
BigDouble PlayerGoalsFactory::getStartAmountForGoal(const PlayerGoal& goal) const {
    // With 4 plots unlocked and a target of 6, such a goal starts at 4 / 6 and needs two more.
    if (goal.Type != PlayerGoalType::unlockPlot) return BigDouble::ZERO;
    return static_cast<std::int64_t>(_game.Plots.UnlockedPlots.Size());
}

BigDouble PlayerGoalsFactory::getTargetAmountForGoal(const PlayerGoal& goal) const {
    using enum CurrencyActionType;
    const auto* currency = dynamic_cast<const CurrencyGoal*>(&goal);
    // For these two actions Amount is a factor of what the player holds, so they have to be caught
    // before the return below, which takes Amount as the target itself.
    if (currency && (currency->Action == MultiplyGain || currency->Action == MultiplySpend))
        return getAmountForMultiplyCurrency(*currency);
    const auto* range = dynamic_cast<const RangeGoal*>(&goal);
    if (!range) return goal.Amount;
    // Some rows have no upper end, or one that is too low.
    int target = Kiln::Random::Shared().Next(range->MinTarget, std::max(range->MinTarget, range->MaxTarget));
    const auto* click = dynamic_cast<const ObjectClickGoal*>(&goal);
    const bool isSwitch =
        click && (click->ClickTarget == ClickTarget::Sounds || click->ClickTarget == ClickTarget::Music);
    // A draw of 3 becomes 4, and 4 stays. The result may thus lie one above the number drawn.
    if (isSwitch && target % 2 != 0) ++target; // an even number leaves the switch as it was
    return target;
}

BigDouble PlayerGoalsFactory::getAmountForMultiplyCurrency(const CurrencyGoal& goal) const {
    const auto share = [&](BigDouble holding, BigDouble atLeast) {
        // The minimum keeps the goal from being trivial for a player who holds little. With a
        // factor of 0.5, 300 gems give 150, while 40 gems give 20, which is raised to 100.
        return std::max(goal.Amount * holding, atLeast).RoundSmall();
    };
    switch (goal.Currency) {
    case CurrencyType::Coin:
        return share(_player.Money.Value(), _settings.GiftMinCoins);
    case CurrencyType::Seed:
        return share(_player.PrestigePoints.Value(), _settings.GiftMinSeeds);
    case CurrencyType::Gem:
        return share(_player.Gems.Value(), 100);
    case CurrencyType::Gacha:
        return share(_player.UnopenedNormalGachaBoxes.Value(), 5);
    default:
        return BigDouble::ZERO;
    }
}

std::string PlayerGoalsFactory::GetRndGoalPlotId(const PlayerGoal& goal) const {
    // The other kinds of goals aren't tied to a drawn crop.
    if (goal.Type == PlayerGoalType::plant) return getRandomUnlockedPlotName();
    if (goal.Type == PlayerGoalType::chooseCrop) return getRandomNonChosenPlotName();
    return "";
}

std::string PlayerGoalsFactory::getRandomUnlockedPlotName() const {
    std::vector<std::string> crops;
    for (const auto& plot : _game.Plots.UnlockedPlots)
        crops.push_back(plot->Data->Name);
    return PickAny(crops);
}

// Returns a crop that the player has discovered but doesn't grow.
std::string PlayerGoalsFactory::getRandomNonChosenPlotName() const {
    std::vector<std::string> crops;
    for (const auto& card : _player.CardDatas) {
        const bool grows = std::ranges::any_of(_game.Plots.UnlockedPlots, [&](const auto& plot) {
            return plot->Data->Name == card->IngredientName;
        });
        // Both conditions matter: a locked card is a crop the player can't choose yet, and one
        // that grows has already been chosen. Cards and plots are matched by name.
        if (card->CardLevels.Value() != CardLevel::Locked && !grows) crops.push_back(card->IngredientName);
    }
    return PickAny(crops);
}

} // namespace Quorvel::Tillwick
