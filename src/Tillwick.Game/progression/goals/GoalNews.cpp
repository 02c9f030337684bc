/*
 * Watches the player's goals and the introduction state, and turns them into badge streams and
 * banners. Initialize hands its subscriptions to the farm. _hasNewGoals is the state they share:
 * an unseen goal or the ftue state raises it, and closing the menu after the introduction lowers
 * it. The badge streams are derived from it and from the unclaimed rewards.
 */
#include "Tillwick.Game/progression/goals/GoalNews.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/progression/goals/PlayerGoals.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/texts/ILocalizationService.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/hud/Banners.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<GoalNews> listed;

void GoalNews::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<GoalNews>(info)
        .Member("ShowGoalsCompletedIcon", &GoalNews::ShowGoalsCompletedIcon)
        .Member("ShowNewGoalsIcon", &GoalNews::ShowNewGoalsIcon);
}

void GoalNews::Initialize() {
    WatchState();
    auto& farm = *_game.Farm;
    farm.Add(RXExt::OnCurrentAndAdded(_goals.CurrentGoals).Subscribe([this](const PlayerGoals::Item& goal) {
        if (!goal->State->GoalSeen) _hasNewGoals.Set(true);
    }));
    // Skip(1) drops the value held on subscribing; a menu that starts out closed would otherwise
    // mark unseen goals as seen at once.
    farm.Add(_game.UI->CompetitiveMenuOpen.Skip(1).Subscribe([this](bool isOpen) {
        if (!isOpen && _game.Player.PlayerGoalMenuState.Value() == "dailyGoals") MarkCurrentGoalsAsSeen();
    }));
    farm.Add(_goals.GoalCompleted.Subscribe(
        [this](const PlayerGoals::Item&) { ShowBanner("goals.Notification.GoalComplete"); }));
    farm.Add(_goals.MegaRewardClaimed.Subscribe(
        [this](bool) { ShowBanner("goals.Notification.MegaGoalComplete"); }));
}

// Announces the goals' introduction from the sixth plot on.
void GoalNews::WatchState() {
    auto& farm = *_game.Farm;
    auto& state = _game.Player.PlayerGoalMenuState;
    farm.Add(_game.Player.MostPlotsUnlocked.First([](std::int32_t plots) { return plots > 5; })
                 .Subscribe([&state](std::int32_t) {
                     // The plot count passes the test again on later starts, so only none moves
                     // on; a player already at ftue or dailyGoals keeps that state.
                     if (state.Value() == "none") state.Set("ftue");
                 }));
    farm.Add(state.Subscribe([this](const std::string& now) {
        if (now == "ftue") _hasNewGoals.Set(true);
    }));
}

void GoalNews::MarkCurrentGoalsAsSeen() {
    for (const auto& goal : _goals.CurrentGoals)
        goal->State->GoalSeen = true;
    _hasNewGoals.Set(false);
}

Kiln::Stream<bool> GoalNews::ShowGoalsCompletedIcon() const {
    return Kiln::CombineLatest(_goals.UnClaimedGoalRewards, _goals.UnClaimedMegaReward,
                               [](std::int32_t rewards, bool rainbow) { return rewards > 0 || rainbow; });
}

Kiln::Stream<bool> GoalNews::ShowNewGoalsIcon() const {
    // A waiting reward hides this badge but leaves _hasNewGoals alone, so the badge returns once
    // the rewards are claimed.
    return RXExt::And(_hasNewGoals, RXExt::Not(ShowGoalsCompletedIcon()));
}

void GoalNews::ShowBanner(const char* textKey) const {
    _game.UI->Notifications->MakeNotificationBannerObject(_texts.Text(textKey), {"goals"});
}

} // namespace Quorvel::Tillwick
