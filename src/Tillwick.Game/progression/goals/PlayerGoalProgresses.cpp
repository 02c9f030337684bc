/*
 * Turns game events into streams of steps toward a goal. PlayerGoalProgress picks the stream by
 * the goal's kind: currency and planting send amounts, while the other kinds count in ones. Making
 * a stream changes no state; BindGoalProgress subscribes to it and adds the steps to the state
 * until the goal is completed. Where a source repeats its current value to a new subscriber, the
 * helpers skip that value if it isn't progress, or else old deeds would count again.
 */
#include "Tillwick.Game/progression/goals/PlayerGoalProgresses.h"

#include "Kiln/base/EnumText.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/farm/EventState.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/money/Funds.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/plots/PlotManager.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/progression/career/PlayerXp.h"
#include "Tillwick.Game/progression/goals/PlayerGoalParser.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"

#include <algorithm>

namespace Quorvel::Tillwick {

namespace {

// One step for each value.
template <class T> Kiln::Stream<BigDouble> Each(const Kiln::Stream<T>& notices) {
    return notices.Map([](const T&) { return BigDouble(1); });
}

// One step for each change from now on.
template <class T> Kiln::Stream<BigDouble> EachChange(const Kiln::Stream<T>& values) {
    // The first value is the one held when subscribing; counting it would add a step without any
    // change.
    return Each(values.Skip(1));
}

} // namespace

Kiln::Stream<BigDouble> PlayerGoalProgresses::PlayerGoalProgress(const PlayerGoalBaseState& state,
                                                                 const PlayerGoal& goal) const {
    const auto& cropName = state.CropName;
    switch (goal.Type) {
    case PlayerGoalType::prestige:
        return EachChange(_game.CurrentLocation.HarvestsDone);
    case PlayerGoalType::levelUp:
        return EachChange(_game.PlayerXp.PlayerLevel);
    case PlayerGoalType::currency:
        return CurrencyMoved(dynamic_cast<const CurrencyGoal&>(goal));
    case PlayerGoalType::unlockPlot: // plots that reopen after a harvest were already counted
        // With 4 counted, plots that reopen after a harvest give no step up to a size of 4, and a
        // size of 5 gives one. The counted amount is read when a plot is added, not when the
        // stream is made.
        return PlotsUnlocked([&plots = _game.Plots.UnlockedPlots,
                              counted = Kiln::ReadOnlyProperty(state.CurrentAmount)](const PlotData&) {
            return counted.Value() < BigDouble(plots.Size());
        });
    case PlayerGoalType::chooseCrop:
        return PlotsUnlocked([cropName](const PlotData& plot) { return plot.Name == cropName; });
    case PlayerGoalType::unlockSpecificPlot:
        return PlotsUnlocked([position = dynamic_cast<const UnlockSpecificPlotGoal&>(goal).Plot](
                                 const PlotData& plot) { return plot.FarmPosition == position; });
    case PlayerGoalType::watchAd:
        return AdsWatched(dynamic_cast<const WatchAdGoal&>(goal));
    case PlayerGoalType::plant:
        return StacksPlanted(cropName);
    case PlayerGoalType::upgrade:
        return UpgradesBought(dynamic_cast<const UpgradeGoal&>(goal).UpgradeCurrency);
    case PlayerGoalType::objectClick:
        return ObjectsClicked(dynamic_cast<const ObjectClickGoal&>(goal).ClickTarget);
    case PlayerGoalType::completeAllEventGoals:
        return EventGoalsCompleted();
    case PlayerGoalType::participateInEvent:
        // Not skipped like the changes above: a player who already takes part gets the step on
        // subscribing. A false sends a step of 0.
        return _game.CurrentLocation.HasParticipated.Map([](bool takesPart) { return BigDouble(takesPart); });
    default:
        // NOT_IMPLEMENTED ends up here too, since its kind is none, so callers have to sort such
        // goals out first.
        throw Kiln::InvalidOperationError("PlayerGoalItemFactory - no such player goal task type " +
                                          Kiln::EnumText(goal.Type));
    }
}

void PlayerGoalProgresses::BindGoalProgress(const std::shared_ptr<PlayerGoalBaseState>& state,
                                            const Kiln::Stream<BigDouble>& progress) const {
    const auto completed = state->Completed.Filter(RXExt::IsTrue);
    // A goal that is already completed ends the stream at once. The farm holds the subscription,
    // and the lambda shares ownership of the state, so the state lives as long as it is being
    // counted.
    _game.Farm->Add(progress.TakeUntil(completed).Subscribe(
        [state](const BigDouble& step) { state->ProgressCurrentAmount(step); }));
}

Kiln::Stream<BigDouble> PlayerGoalProgresses::CurrencyMoved(const CurrencyGoal& goal) const {
    const auto currency = goal.Currency;
    // Spending sends the price paid and doesn't look at the goal's source.
    if (goal.Action == CurrencyActionType::Spend || goal.Action == CurrencyActionType::MultiplySpend)
        return _game.Funds.Spend.Filter([currency](const FundsSpent& spent) { return spent.c == currency; })
            .Map([](const FundsSpent& spent) { return spent.price; });
    // The step is the difference between the funds after and before: going from 120 to 150 gives
    // 30.
    return _rewards.RewardGiven
        .Filter([currency, source = goal.Source](const RewardGiven& given) {
            return given.Reward.isResourceReward() && given.Currency == currency &&
                   (source == IncomeType::Any || given.Source == source);
        })
        .Map([](const RewardGiven& given) { return (*given.After - *given.Before).RoundSmall(); });
}

// Skips the first frame, in which the saved plots are added: they aren't progress.
Kiln::Stream<BigDouble>
PlayerGoalProgresses::PlotsUnlocked(std::function<bool(const PlotData& plot)> counts) const {
    return Kiln::NextFrame()
        .SwitchMap([added = _game.Plots.UnlockedPlots.Added()](std::int64_t) { return added; })
        .Filter([counts = std::move(counts)](const auto& added) { return counts(*added->Data); })
        .Map([](const auto&) { return BigDouble(1); });
}

// An ad counts once the sun no longer shines, because the player is busy until then.
Kiln::Stream<BigDouble> PlayerGoalProgresses::AdsWatched(const WatchAdGoal& goal) const {
    // FlatMap keeps one wait per ad, so two ads watched during the same sunshine both count when
    // it ends. If the sun is off after the three frames, the step follows at once.
    return Each(CountedWatchAdRewards(goal).FlatMap([sun = _weather.SunEventOn](AdPlacement) {
        return Kiln::AfterFrames(3).FlatMap([sun](std::int64_t) { return sun.First(RXExt::IsFalse); });
    }));
}

Kiln::Stream<AdPlacement> PlayerGoalProgresses::CountedWatchAdRewards(const WatchAdGoal& goal) const {
    return _ads.RewardEarned().Filter([placements = goal.Placements](AdPlacement watched) {
        return std::ranges::any_of(placements, [watched](AdPlacement wanted) {
            return wanted == AdPlacement::any || wanted == watched;
        });
    });
}

Kiln::Stream<BigDouble> PlayerGoalProgresses::StacksPlanted(const std::string& cropName) const {
    // The plot may be open already or open later. Pairwise gives the change: 10 to 25 is a step of
    // 15, while a drop from 25 to 0 gives -25 and is filtered out. The amount held on subscribing
    // has no earlier one and gives no step.
    return RXExt::OnCurrentAndAdded(_game.Plots.UnlockedPlots)
        .First([cropName](const Kiln::Ref<PlotManager>& plot) { return plot->Data->Name == cropName; })
        .FlatMap([](const Kiln::Ref<PlotManager>& plot) {
            return plot->State->ProductionAmount.Pairwise(
                [](float before, float now) { return now - before; });
        })
        .Filter([](float planted) { return planted > 0; })
        .Map([](float planted) { return BigDouble(planted); });
}

Kiln::Stream<BigDouble> PlayerGoalProgresses::UpgradesBought(CurrencyType currency) const {
    switch (currency) {
    case CurrencyType::Coin:
        return Each(_game.CurrentLocation.CashUpgradeItems.Added());
    case CurrencyType::Seed:
        return Each(_game.CurrentLocation.SeedUpgradeItems.Added());
    case CurrencyType::Gem: // a golden shoebox may be empty: only the piece in it counts, not the purchase
        return Each(_game.Funds.Spend.Filter([](const FundsSpent& spent) {
            return (spent.spendType == "GemShopPurchase" && spent.spendDetail != "goldenGacha") ||
                   (spent.spendType == "OpenGacha" && spent.spendDetail == "UniquePiece");
        }));
    default:
        throw Kiln::InvalidOperationError("Not a upgrade progress goal: " + Kiln::EnumText(currency));
    }
}

Kiln::Stream<BigDouble> PlayerGoalProgresses::ObjectsClicked(ClickTarget target) const {
    // Sounds and Music count changes of the setting, on as well as off, in place of clicks.
    if (target == ClickTarget::Sounds) return EachChange(_game.Player.SoundsOn);
    if (target == ClickTarget::Music) return EachChange(_game.Player.MusicOn);
    return Each(
        _game.UI->ObjectClicks.Skip(1).Filter([name = Kiln::EnumText(target)](const std::string& clicked) {
            return clicked.find(name) != std::string::npos; // also finds golden versions
        }));
}

Kiln::Stream<BigDouble> PlayerGoalProgresses::EventGoalsCompleted() const {
    const auto& location = _game.CurrentLocation;
    std::vector<Kiln::Stream<bool>> completed;
    // Pairs each NORMAL row with its saved state by id, so MAIN goals and states without a row are
    // left out.
    for (const auto& row : PlayerGoalParser::ParseLocationGoals(location.Type()))
        for (const auto& state : location.GoalStates)
            if (row->Type == LocationGoalType::NORMAL && state->id == row->id)
                completed.push_back(state->Completed);
    // The combined stream is false once no goal is left unfinished, and only that counts: with
    // three goals, two finished ones still give true.
    return Each(RXExt::CombineLatestAnyFalse(completed).Filter(RXExt::IsFalse));
}

} // namespace Quorvel::Tillwick
