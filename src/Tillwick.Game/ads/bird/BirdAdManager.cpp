/*
 * Runs the bird's round of ads and rewards. BirdLevel ties it together: it tells how many rows of
 * the reward table, counted from the top, are shown and paid, and the properties derive the bird's
 * mood and buttons from it. At the highest level, Choices draws crops into the player's data, and
 * BirdSelection is the index of the picked one. CollectBirdReward pays and resets level, selection
 * and choices, which begins the next round.
 */
#include "Tillwick.Game/ads/bird/BirdAdManager.h"

#include "Kiln/objects/Class.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/ads/IRewardedAdLauncher.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/config/TSVExtracting.h"
#include "Tillwick.Game/config/TSVParser.h"
#include "Tillwick.Game/farm/Bird.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/farm/upgrades/TechTreeMultipliers.h"
#include "Tillwick.Game/farm/weather/Weather.h"
#include "Tillwick.Game/save/GameFeatures.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/parts/DurationTexts.h"

#include <algorithm>

namespace Quorvel::Tillwick {

static const Kiln::Listed<BirdAdManager> listed;

static std::vector<Reward> ReadRewards() {
    return TSVParser::parser().ParseResource<std::vector<Reward>>("birdAdRewards", [](const TSVTable& rows) {
        return TSVExtracting::ReadRows(rows, [](const TSVRow& row) {
            // Text that can't be parsed becomes a placeholder reward instead of being left out,
            // because rows are matched to levels by their position.
            return TSVExtracting::asCustom<Reward>(
                row, 0, Reward::parseReward, [](const std::string&) { return Reward::NOT_IMPLEMENTED; });
        });
    });
}

void BirdAdManager::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<BirdAdManager>(info)
        .Member("IsThere", &BirdAdManager::IsThere)
        .Member("CanFeed", &BirdAdManager::CanFeed)
        .Member("IsAdLoading", &BirdAdManager::IsAdLoading)
        .Member("IsSatisfied", &BirdAdManager::IsSatisfied)
        .Member("CanCollect", &BirdAdManager::CanCollect)
        .Member("BirdState", &BirdAdManager::BirdState)
        .Member("Fed", &BirdAdManager::Fed)
        .Member("IsSearching", &BirdAdManager::IsSearching)
        .Member("TimeLeft", &BirdAdManager::TimeLeft)
        .Operation("OpenBirdMenu", &BirdAdManager::OpenBirdMenu)
        .Operation("CollectBirdReward", &BirdAdManager::CollectBirdReward);
}

// The public properties are declared before the references, so they are initialized first: their
// initializers must use the parameters, not _game or _bird. IsSatisfied must also stay declared
// before CanFeed and IsAdLoading, which are built from it.
BirdAdManager::BirdAdManager(GameService& game, Bird& bird, RewardService& rewards,
                             const TechTreeMultipliers& research, const Weather& weather,
                             const IRewardedAdLauncher& ads, IGachaService& gacha, const UIState& uiState)
    : IsThere(Kiln::CombineLatest(game.Player.Features->Chickadee, weather.SunEventOn, bird.BirdCollectable,
                                  ads.EntryReady(), game.UI->TutorialDone,
                                  [](bool isKnown, bool isSunny, bool isBack, bool isAdReady, bool isTaught) {
                                      // Once the tutorial is done, the bird needs a reason to be
                                      // there: it has come back, or an ad is ready. Until then it
                                      // shows without either. A sun event hides it in any case.
                                      return isKnown && !isSunny && (isBack || isAdReady || !isTaught);
                                  })
                  .ToProperty()),
      IsSatisfied(
          game.Player.BirdLevel.Map([most = game.settings.MaxBirdLevel](int level) { return level >= most; })
              .ToProperty()),
      CanFeed(RXExt::And(RXExt::Not(IsSatisfied), ads.EntryReady()).ToProperty()),
      IsAdLoading(RXExt::Not(RXExt::Or(IsSatisfied, ads.EntryReady())).ToProperty()),
      BirdState(Kiln::CombineLatest(game.Player.BirdLevel, bird.BirdCollectable,
                                    [most = game.settings.MaxBirdLevel](int level, bool isBack) {
                                        // Being back outranks the level. With a highest level of
                                        // 5, levels 0, 3 and 5 give 0, 1 and 2.
                                        if (isBack) return 3;
                                        return level >= most ? 2 : std::min(level, 1);
                                    })
                    .ToProperty()),
      CanCollect(Kiln::CombineLatest(
                     game.Player.BirdLevel, bird.BirdSelection,
                     [&player = game.Player, most = game.settings.MaxBirdLevel](int level, int selection) {
                         // Below the highest level there is no crop to pick. At that level a pick
                         // is required, unless there are no choices. The choices are read directly
                         // and not observed, so a change to them must be followed by a
                         // notification from BirdSelection.
                         return level < most || selection >= 0 || player.PuzzlePieceChoices.empty();
                     })
                     .ToProperty()),
      _game(game), _bird(bird), _rewards(rewards), _research(research), _gacha(gacha), _table(ReadRewards()) {
    const auto isMenuOpen = uiState.MenuIdOpen.Map([](MenuId open) { return open == MenuId::birdMenu; });
    // Swaps the open bird menu for the rewards when the bird comes back, since OpenBirdMenu then
    // takes its other branch.
    game.Farm->Add(RXExt::And(isMenuOpen, bird.BirdCollectable).Filter(RXExt::IsTrue).Subscribe([this](bool) {
        OpenBirdMenu();
    }));
}

Kiln::Stream<std::string> BirdAdManager::Fed() const {
    // Compares each level with the one before: 2 to 3 is a feeding, while the reset from 3 to 0 on
    // collecting sends nothing.
    return _game.Player.BirdLevel.Pairwise([](int before, int now) { return before < now; })
        .Filter(RXExt::IsTrue)
        .Map([](bool) -> std::string { return "Adwatched"; });
}

Kiln::Stream<bool> BirdAdManager::IsSearching() const {
    return _bird.BirdSecondsLeft.Map([](float seconds) { return seconds > 0; });
}

Kiln::Stream<std::string> BirdAdManager::TimeLeft() const { return _bird.BirdSecondsLeft.Map(formatSeconds); }

void BirdAdManager::OpenBirdMenu() {
    _game.Player.BirdFTUESeen.Set(true);
    _game.UI->OpenMenu(_bird.BirdCollectable.Value() ? Menu::birdRewardMenu : Menu::birdMenu);
}

// Rewards

Reward BirdAdManager::WithResearch(const Reward& reward) const {
    // Works on a copy, so research is added afresh to the table's amount on each call and never
    // piles up. A factor of 3 with 2 from research becomes 5.
    Reward improved = reward;
    if (reward.Type == RewardType::multiplyCoins)
        improved.Amount += _research.AddToChickadeeCoinMultiplier.Value();
    if (reward.Type == RewardType::multiplySeeds)
        improved.Amount += _research.AddToChickadeeSeedMultiplier.Value();
    // In the table, this row's amount is the number of crops to choose from, which Choices reads.
    // Here it is replaced by the number of pieces that are paid.
    if (reward.Type == RewardType::selectionGachabox)
        improved.Amount = _bird.CurrentPuzzlePieceSelectionAmount.Value();
    return improved;
}

std::vector<Reward> BirdAdManager::AllRewards() const {
    std::vector<Reward> rewards;
    for (const auto& reward : _table)
        rewards.push_back(WithResearch(reward));
    return rewards;
}

std::vector<Reward> BirdAdManager::BroughtRewards() const {
    auto rewards = AllRewards();
    const auto level = static_cast<std::size_t>(std::max(_game.Player.BirdLevel.Value(), 0));
    // At level 3 the first three rows remain. A negative level counts as 0, and a level beyond the
    // table keeps all rows without adding empty ones.
    rewards.resize(std::min(rewards.size(), level));
    // Removed only after the cut, because removing a row earlier would shift the later ones
    // against the level.
    std::erase_if(rewards, [](const Reward& reward) { return reward.Type == RewardType::selectionGachabox; });
    for (auto& reward : rewards) {
        // Computed while the reward still has its multiplying type, as the lines below replace
        // both type and amount.
        const BigDouble amount = _rewards.RewardAmount(reward, IncomeType::Ad).Value();
        if (reward.Type == RewardType::multiplyCoins) reward = {RewardType::addToCoins, amount};
        if (reward.Type == RewardType::multiplySeeds) reward = {RewardType::addToSeeds, amount};
    }
    return rewards;
}

std::vector<Reward> BirdAdManager::Choices() {
    auto& crops = _game.Player.PuzzlePieceChoices;
    // Draws only when nothing is stored, so opening the menu again shows the same crops. Before
    // the bird is satisfied, the result is empty.
    if (crops.empty() && IsSatisfied.Value()) {
        crops = WeightedObjecExt::AllotQueue(_gacha.AvailablePlotWeights());
        // Uses the table's own last row, not the one from AllRewards, whose amount has become
        // pieces. If 10 crops are drawn and the row says 3, the first 3 stay. The table must have
        // at least one row.
        crops.resize(std::min<std::size_t>(crops.size(), _table.back().IntAmount()));
        _bird.BirdSelection.SetAndNotify(-1); // updates CanCollect
    }
    std::vector<Reward> choices;
    // Each choice carries the current number of pieces, so the amount can still change while the
    // crops stay the same.
    for (const auto& crop : crops)
        choices.push_back(
            {RewardType::uniqueGachaPieces, _bird.CurrentPuzzlePieceSelectionAmount.Value(), crop});
    return choices;
}

// Everything is taken from the bird before anything is paid: a save in between must not pay twice.
void BirdAdManager::CollectBirdReward() {
    if (!_bird.BirdCollectable.Value() || !CanCollect.Value()) return;
    auto& player = _game.Player;
    // Rewards, level, selection and crop name are copied here because the resets below wipe their
    // sources. The name must be a copy, not a reference, as the choices are cleared before it is
    // used.
    const auto rewards = AllRewards();
    const int level = player.BirdLevel.Value();
    const int selection = _bird.BirdSelection.Value();
    const std::string chosenCrop = selection < 0 ? "" : player.PuzzlePieceChoices[selection];
    _game.UI->closeMenus("CloseBirdRewardMenu");
    // Listeners get the level that was reached, so this comes before the reset to 0.
    _bird.OnBirdRewardsCollected.Publish(level);
    player.BirdLevel.SetAndNotify(0);
    _bird.BirdSelection.SetAndNotify(-1);
    player.PuzzlePieceChoices.clear();
    // The level is a count and the index starts at 0, so level 2 pays rows 0 and 1. A level beyond
    // the table pays each row once.
    for (std::size_t i = 0; i < rewards.size() && static_cast<int>(i) < level; ++i)
        Give(rewards[i], chosenCrop);
}

// Pays one row. The selection row is turned into pieces of the chosen crop; if there was nothing
// to choose from, the name is empty and this row pays nothing.
void BirdAdManager::Give(const Reward& reward, const std::string& chosenCrop) {
    if (reward.Type == RewardType::none) return;
    if (reward.Type != RewardType::selectionGachabox)
        _rewards.GiveReward(reward, IncomeType::Ad);
    else if (!chosenCrop.empty())
        _rewards.GiveReward({.Reward = {RewardType::uniqueGachaPieces, reward.Amount},
                             .IncomeType = IncomeType::Ad,
                             .CropName = chosenCrop});
}

} // namespace Quorvel::Tillwick
