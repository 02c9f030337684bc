/*
 * Takes each of three slots through a cycle: a goal is drawn or taken from the save, gathers
 * progress, is claimed or skipped, and is replaced when its cooldown ends. Initialize starts this
 * on the main location only, and a tick each second drives the cooldowns. The items in
 * CurrentGoals share their state objects with the player's PlayerGoalStates, so progress and flags
 * needn't be copied back. Claims also advance MegaPlayerGoalStep, from which UnClaimedMegaReward
 * is derived.
 */
#include "Tillwick.Game/progression/goals/PlayerGoals.h"

#include "Kiln/base/EnumText.h"
#include "Kiln/base/Log.h"
#include "Kiln/base/NumberText.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Core/data/JSONExtracting.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Core/numbers/WeightedObject.h"
#include "Tillwick.Game/ads/INoAdsEntitlement.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/cards/CardData.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/Countdown.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/plots/FarmPlots.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/progression/goals/PlayerGoalParser.h"
#include "Tillwick.Game/progression/goals/PlayerGoalProgresses.h"
#include "Tillwick.Game/progression/goals/PlayerGoalsFactory.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<PlayerGoals> listed;

namespace {

constexpr std::int32_t slotCount = 3;

// Reads the goals, and sets their rewards by slot.
PlayerGoalParser::Goals InitGoals(const GameSettings& settings) {
    const float experience[] = {settings.GoalEasyXP, settings.GoalMediumXP, settings.GoalHardXP};
    const int gems[] = {settings.GoalEasyGems, settings.GoalMediumGems, settings.GoalHardGems};
    auto goals = PlayerGoalParser::ParseGoals("playerGoals");
    for (const auto& [id, row] : goals) {
        // Slots 1 to 3 map to indexes 0 to 2. Without this check another slot would read outside
        // the arrays; such a row keeps the rewards it was parsed with.
        if (row->Slot < 1 || row->Slot > slotCount) continue;
        row->ExpReward = {RewardType::addToExp, experience[row->Slot - 1]};
        row->GemReward = {RewardType::addToGems, gems[row->Slot - 1]};
    }
    return goals;
}

// Whether both goals ask for the same activity.
bool AreAlike(const PlayerGoal& a, const PlayerGoal& b) {
    // The casts of b below rely on equal types having the same class, or they raise std::bad_cast.
    // Only the currency is compared, not the action: a goal to gain coins and one to spend them
    // are alike.
    if (a.Type != b.Type) return false;
    if (const auto* currency = dynamic_cast<const CurrencyGoal*>(&a))
        return currency->Currency == dynamic_cast<const CurrencyGoal&>(b).Currency;
    if (const auto* upgrade = dynamic_cast<const UpgradeGoal*>(&a))
        return upgrade->UpgradeCurrency == dynamic_cast<const UpgradeGoal&>(b).UpgradeCurrency;
    if (const auto* click = dynamic_cast<const ObjectClickGoal*>(&a))
        return click->ClickTarget == dynamic_cast<const ObjectClickGoal&>(b).ClickTarget;
    return true;
}

} // namespace

void PlayerGoals::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<PlayerGoals>(info)
        .Member("UnClaimedGoalRewards", &PlayerGoals::UnClaimedGoalRewards)
        .Member("UnClaimedMegaReward", &PlayerGoals::UnClaimedMegaReward)
        .Member("MegaRewardClaimed", &PlayerGoals::MegaRewardClaimed)
        .Operation("ClaimMegaReward", &PlayerGoals::ClaimMegaReward);
}

PlayerGoals::PlayerGoals(GameService& game, RewardService& rewards, const PlayerGoalsFactory& factory,
                         const PlayerGoalProgresses& progresses, const IRewardedAdLauncher& ads,
                         const INoAdsEntitlement& noAds)
    : _game(game), _rewards(rewards), _factory(factory), _progresses(progresses), _ads(ads), _noAds(noAds),
      Items(InitGoals(game.settings)) {}

void PlayerGoals::Initialize() {
    if (!_game.IsMainLocation()) return;
    const auto& player = _game.Player;
    // Until this menu state comes, CurrentGoals is empty and the cooldown tick below has nothing
    // to do. First lets one match through, so the slots aren't filled twice.
    _game.Farm->Add(player.PlayerGoalMenuState.First([](const auto& state) { return state == "dailyGoals"; })
                        .Subscribe([this](const std::string&) { InstantiateGoals(); }));
    _game.Farm->Add(Kiln::Interval(1).Subscribe([this](std::int64_t) { CountCooldowns(); }));
    UnClaimedMegaReward.Follow(
        player.MegaPlayerGoalStep.Map([](std::int32_t step) { return step >= megagoalStepsForReward; }));
}

// Fills the slots in order, so that each new goal can differ from earlier ones.
void PlayerGoals::InstantiateGoals() {
    for (std::int32_t slot = 1; slot <= slotCount; ++slot) {
        const auto* state = _game.Player.PlayerGoalStates.Find(slot);
        // A saved id may be missing from the table; that state gives way to a new goal. A state
        // whose row exists is kept with its progress and cooldown.
        if (!state || !Items.Find((*state)->id)) CreatePlayerGoalStateForSlot(slot, "");
        SetupExistingGoalItemForSlot(slot);
    }
}

void PlayerGoals::CreatePlayerGoalStateForSlot(std::int32_t slot, const std::string& previousGoalID) {
    std::string id;
    // Until a first reward is claimed, the slot's starting goal is preferred, even after a skip
    // and without asking IsCandidate. If the table has none, the draw below decides.
    if (_game.Player.PlayerGoalsCompleted.Value() == 0) id = getFirstGoalIDForSlot(slot);
    if (id.empty()) id = getRandomGoalIDForSlot(slot, previousGoalID);
    Debuggable::debug(*this, "got goalID " + id + " for slot " + std::to_string(slot));
    if (const auto* row = Items.Find(id))
        _game.Player.PlayerGoalStates.Set(slot, _factory.CreateState(**row));
}

void PlayerGoals::SetupExistingGoalItemForSlot(std::int32_t slot) {
    const auto* state = _game.Player.PlayerGoalStates.Find(slot);
    const auto* row = state ? Items.Find((*state)->id) : nullptr;
    if (!row) return Debug::LogError("[Goals] There is no goal for slot " + std::to_string(slot));
    const auto item = std::make_shared<PlayerGoalItem>(PlayerGoalItem{*row, *state});
    Debuggable::debug(*this, "creating goal item for id " + (*row)->id + " type " +
                                 Kiln::EnumText((*row)->Goal->Type));
    // PlayerGoalProgress raises its error before anything is bound. Catching it here lets the item
    // still be added below, and the remaining slots be filled.
    try {
        _progresses.BindGoalProgress(*state, _progresses.PlayerGoalProgress(**state, *(*row)->Goal));
    } catch (const std::exception&) { // makes no progress, but can be skipped
        Kiln::LogError("[Goals] " + (*row)->id, std::current_exception());
    }
    WatchCompletion(item);
    CurrentGoals.Add(item);
}

void PlayerGoals::WatchCompletion(const Item& item) {
    const auto& completed = item->State->Completed;
    // Read before subscribing, because inside the callback Completed is true either way. A goal
    // loaded as completed still counts as a reward to claim, but only one completed from now on
    // sends GoalCompleted.
    const bool wasCompleted = completed.Value();
    _game.Farm->Add(completed.First(RXExt::IsTrue).Subscribe([this, item, wasCompleted](bool) {
        // A skipped goal stays bound during its cooldown and may still reach its target, and a
        // claimed one may come from the save. Neither may add a reward.
        if (item->State->ClaimedOrSkipped) return;
        UnClaimedGoalRewards.Set(UnClaimedGoalRewards.Value() + 1);
        if (!wasCompleted) GoalCompleted.Publish(item);
    }));
}

// Claiming, skipping and cooldown

void PlayerGoals::GiveRewardForGoal(const Item& item) {
    auto& state = *item->State;
    if (state.ClaimedOrSkipped)
        return Debug::LogWarning("[Goals] Reward already claimed for goal " + state.id);
    // Marks the goal before paying, so that a second call, even one made in reaction to the
    // rewards, stops at the check above.
    SetGoalCooldown(state);
    _rewards.GiveReward(item->Data->ExpReward, IncomeType::Goal);
    _rewards.GiveReward(item->Data->GemReward, IncomeType::Goal);
    // Takes back the one that WatchCompletion added when the goal was completed.
    UnClaimedGoalRewards.Set(UnClaimedGoalRewards.Value() - 1);

    auto& player = _game.Player;
    // The step stays at 9 until ClaimMegaReward resets it: a claim at step 8 gives 9, and a
    // further one gives min(10, 9) = 9, so it doesn't count towards the next rainbow.
    player.MegaPlayerGoalStep.Set(std::min(player.MegaPlayerGoalStep.Value() + 1, megagoalStepsForReward));
    player.PlayerGoalsCompleted.Set(player.PlayerGoalsCompleted.Value() + 1);
    GoalRewardClaimed.Publish(item);
}

void PlayerGoals::SkipGoal(const Item& item) {
    // A completed goal is already counted in UnClaimedGoalRewards. Skipping it would leave that
    // count too high, as only a claim lowers it.
    if (item->State->ClaimedOrSkipped || item->State->Completed.Value()) return;
    GoalSkipped.Publish(item);
    SetGoalCooldown(*item->State);
}

void PlayerGoals::SetGoalCooldown(PlayerGoalState& state) const {
    Debuggable::debug(*this, "SetGoalCompletedTimeStamp");
    // Set before the timer, so that whoever reacts to CooldownTimer already sees the goal as
    // claimed or skipped.
    state.ClaimedOrSkipped = true;
    state.CooldownTimer.Set(_game.settings.GoalCooldown);
}

void PlayerGoals::CountCooldowns() {
    // A copy, because ReplaceGoal removes and adds items in CurrentGoals during the loop. It also
    // keeps the removed item alive while ReplaceGoal still reads its slot and id.
    const auto goals = CurrentGoals.Items();
    for (const auto& item : goals) {
        auto& state = *item->State;
        Countdown::Advance(state.CooldownTimer, 1);
        // New goals start with a timer of 0 as well, so the flag is needed to tell a finished
        // cooldown from a goal still in play.
        if (state.ClaimedOrSkipped && state.CooldownTimer.Value() <= 0) ReplaceGoal(item);
    }
}

void PlayerGoals::ReplaceGoal(const Item& item) {
    Debuggable::debug(*this, "ReplaceGoal");
    CurrentGoals.Remove(item);
    CreatePlayerGoalStateForSlot(item->Data->Slot, item->Data->id);
    SetupExistingGoalItemForSlot(item->Data->Slot);
}

void PlayerGoals::ClaimMegaReward() {
    if (!UnClaimedMegaReward.Value()) return;
    // This also turns UnClaimedMegaReward false, so a repeated call returns at the check above.
    _game.Player.MegaPlayerGoalStep.Set(0);
    _game.Player.RainbowTimer.Set(_game.settings.RainbowDuration);
    MegaRewardClaimed.Publish(true);
}

// Choice of the next goal

std::string PlayerGoals::getFirstGoalIDForSlot(std::int32_t slot) const {
    const auto firstOf = [&](PlayerGoalType type) -> std::string {
        const auto row = std::ranges::find_if(Items, [&](const auto& entry) {
            return entry.second->Slot == slot && entry.second->Goal->Type == type;
        });
        return row == Items.end() ? "" : row->first;
    };
    if (slot == 1) return firstOf(PlayerGoalType::prestige);
    if (slot == 3) return firstOf(PlayerGoalType::plant);
    // The same border as in IsOutOfReach, where unlockSpecificPlot goals end at 7 plots; the two
    // have to change together.
    return firstOf(_game.Player.MostPlotsUnlocked.Value() > 6 ? PlayerGoalType::objectClick
                                                              : PlayerGoalType::unlockSpecificPlot);
}

// Goals that are new at the player's level almost always win the draw. If none fits, the previous goal comes
// again.
std::string PlayerGoals::getRandomGoalIDForSlot(std::int32_t slot, const std::string& previousGoalID) const {
    std::vector<WeightedObject<std::string>> tickets;
    for (const auto& [id, row] : Items) {
        if (row->Slot != slot || !IsCandidate(*row, previousGoalID)) continue;
        // With weights of 10, a goal introduced at the player's present level gets 10 * 100000 + 1
        // = 1000001, and one from an earlier level 10 + 1 = 11.
        const double factor = row->IntroLevel == _game.Player.Level.Value() ? 100000 : 1;
        tickets.push_back({id, row->Weight * factor + 1});
    }
    if (!tickets.empty()) return WeightedObjecExt::AllotObject(tickets);
    if (!previousGoalID.empty()) return previousGoalID;
    return getFirstGoalIDForSlot(slot);
}

bool PlayerGoals::IsCandidate(const PlayerGoalData& row, const std::string& previousGoalID) const {
    if (row.Weight <= 0 || row.IntroLevel > _game.Player.Level.Value() || row.id == previousGoalID)
        return false;
    if (IsOutOfReach(*row.Goal)) return false;
    // Goals that wait out their cooldown are still in CurrentGoals, so they block similar ones
    // too.
    return std::ranges::none_of(CurrentGoals, [&](const Item& other) {
        return other->Data->id != previousGoalID && AreAlike(*row.Goal, *other->Data->Goal);
    });
}

// Whether the player can't reach this goal yet, or can't reach it any more.
bool PlayerGoals::IsOutOfReach(const PlayerGoal& goal) const {
    // Up to 6 plots, both kinds of unlocking goals are open; at 7 and 8 only unlockPlot is left.
    // From 9 on both are closed, and goals for Gacha currency and for choosing crops become
    // possible.
    const auto plots = _game.Player.MostPlotsUnlocked.Value();
    switch (goal.Type) {
    case PlayerGoalType::none:
        return true;
    case PlayerGoalType::currency: {
        const auto currency = dynamic_cast<const CurrencyGoal&>(goal).Currency;
        if (currency == CurrencyType::Seed) return _game.Player.HarvestsDone.Value() == 0;
        return currency == CurrencyType::Gacha && plots <= 8;
    }
    case PlayerGoalType::watchAd:
        return _noAds.IsActive().Value();
    case PlayerGoalType::chooseCrop:
        return plots <= 8 || !AreCropsLeftToChoose();
    case PlayerGoalType::unlockPlot:
        return plots >= 9;
    case PlayerGoalType::unlockSpecificPlot:
        return plots >= 7;
    case PlayerGoalType::objectClick: // the bird may be away if no ad is ready
        return dynamic_cast<const ObjectClickGoal&>(goal).ClickTarget == ClickTarget::Bird &&
               !_ads.EntryReady().Value();
    default:
        return false;
    }
}

bool PlayerGoals::AreCropsLeftToChoose() const {
    // Compares counts, not crops: 12 discovered cards with 9 plots leave crops to choose, 9 with 9
    // leave none. This relies on the plots growing different, discovered crops.
    const auto known = std::ranges::count_if(_game.Player.CardDatas, [](const auto& card) {
        return card->CardLevels.Value() != CardLevel::Locked;
    });
    return static_cast<std::size_t>(known) != _game.Plots.UnlockedPlots.Size();
}

// Format in the save

Kiln::Json PlayerGoals::ToJSON(const States& states) {
    Kiln::Json slots(Kiln::Json::Kind::Object);
    const auto count = static_cast<std::int32_t>(states.Size());
    for (std::int32_t slot = 1; slot <= count; ++slot) {
        const auto* found = states.Find(slot);
        if (!found) continue;
        // The keys have to match those in JSONToPlayerGoalState. Completed isn't written, since
        // the state's constructor derives it again from the two amounts.
        const PlayerGoalState& state = **found;
        slots.Add(std::to_string(slot),
                  Kiln::Json::Object({{"id", state.id},
                                      {"TargetAmount", state.TargetAmount.ToString()},
                                      {"CurrentAmount", state.CurrentAmount.Value().ToString()},
                                      {"CooldownTimer", state.CooldownTimer.Value()},
                                      {"ClaimedOrSkipped", state.ClaimedOrSkipped},
                                      {"GoalSeen", state.GoalSeen},
                                      {"CreatedTimeStamp", state.CreatedTimeStamp},
                                      {"CropName", state.CropName}}));
    }
    return slots;
}

PlayerGoals::States PlayerGoals::JSONToPlayerGoalStates(const Kiln::Json& json) {
    States states;
    for (const auto& [slotText, value] : json.Members()) {
        const auto slot = Kiln::Parse<std::int32_t>(slotText);
        // Set replaces an existing entry, so without this check the later of two states would win
        // unnoticed.
        if (states.Find(slot)) throw Kiln::KeyError("The goal slot " + slotText + " appears twice.");
        states.Set(slot, JSONToPlayerGoalState(value));
    }
    return states;
}

std::shared_ptr<PlayerGoalState> PlayerGoals::JSONToPlayerGoalState(const Kiln::Json& json) {
    using namespace JSONExtracting;
    const auto zero = [] { return BigDouble::ZERO; };
    const auto no = [] { return false; };
    const auto empty = [] { return ""; };
    // The lambdas supply the fallback values. The constructor takes the current amount before the
    // target, the reverse of the order in ToJSON; both are BigDouble, so swapping them would still
    // compile.
    return std::make_shared<PlayerGoalState>(
        asString(json, "id", empty), asBigDouble(json, "CurrentAmount", zero),
        asBigDouble(json, "TargetAmount", zero), asFloat(json, "CooldownTimer", [] { return 0; }),
        asBool(json, "ClaimedOrSkipped", no), asBool(json, "GoalSeen", no),
        asLong(json, "CreatedTimeStamp", [] { return 0; }), asString(json, "CropName", empty));
}

} // namespace Quorvel::Tillwick
