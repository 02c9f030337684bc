/*
 * Drives one node of the career page: whether its level is claimed, next or ready to claim, and
 * which animation fits. The node's data stays fixed, while the three state properties follow the
 * player's level and experience from OnCreated on. Upgrade passes a ready level to Claim, which
 * changes the player's level, and that moves this node and its neighbours to their new states.
 */
#include "Tillwick.Game/progression/career/FarmerCareerItemContext.h"

#include "Kiln/objects/Class.h"
#include "Tillwick.Core/Streams.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardView.h"
#include "Tillwick.Game/progression/career/PlayerXp.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/ui/UIManager.h"
#include "Tillwick.Game/ui/hud/RewardFlight.h"

namespace Quorvel::Tillwick {

static const Kiln::Listed<FarmerCareerItemContext> listed;

void FarmerCareerItemContext::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<FarmerCareerItemContext>(info)
        .Field("Badge", &FarmerCareerItemContext::_badge)
        .Member("ItemName", &FarmerCareerItemContext::ItemName)
        .Member("Level", &FarmerCareerItemContext::Level)
        .Member("Requirement", &FarmerCareerItemContext::Requirement)
        .Member("AmountText", &FarmerCareerItemContext::AmountText)
        .Member("IsNext", &FarmerCareerItemContext::IsNext)
        .Member("CanUpgrade", &FarmerCareerItemContext::CanUpgrade)
        .Member("IsClaimed", &FarmerCareerItemContext::IsClaimed)
        .Member("AnimatorTriggers", &FarmerCareerItemContext::AnimatorTriggers)
        .Operation("Upgrade", &FarmerCareerItemContext::Upgrade);
}

void FarmerCareerItemContext::OnCreated() {
    const auto& level = _game->Player.Level;
    const auto own = _data->Level;
    // With the player at level 4, the node of level 5 is next, nodes up to 4 are claimed and node
    // 6 is neither.
    IsNext.Follow(level.Map([own](std::int32_t now) { return own == now + 1; }));
    // PlayerXp.CanUpgrade concerns the player, not a node. Without IsNext, each node would be
    // ready at once.
    CanUpgrade.Follow(RXExt::And(_game->PlayerXp.CanUpgrade, IsNext));
    IsClaimed.Follow(level.Map([own](std::int32_t now) { return now >= own; }));
}

Kiln::Stream<std::string> FarmerCareerItemContext::Requirement() const {
    // Level 1 uses row 0. The amount shown comes from the row's field named level.
    const auto& row = _game->PlayerXp.levels.at(static_cast<std::size_t>(_data->Level - 1));
    return Kiln::Just(std::to_string(row.level) + " XP");
}

Kiln::Stream<std::string> FarmerCareerItemContext::AmountText() const {
    // The check for an empty list must come first, because front() needs an element. Only the
    // first reward's amount is shown.
    if (_data->Rewards.empty() || _data->Rewards.front().Type == RewardType::unlock)
        return Kiln::Just(std::string()); // a feature has no amount
    return Kiln::Just(RewardView::GetRewardAmountText(_data->Rewards.front(), _game->Player));
}

Kiln::Stream<std::string> FarmerCareerItemContext::AnimatorTriggers() const {
    const auto as = [](const char* trigger) { return [trigger](auto) { return std::string(trigger); }; };
    const auto ready = CanUpgrade.Filter(RXExt::IsTrue);
    // Skip(1) leaves out the starting state, so a node that was claimed earlier doesn't play its
    // unlocking again.
    const auto claimed = IsClaimed.Skip(1).Filter(RXExt::IsTrue);
    const auto locked = IsClaimed.Filter(RXExt::IsFalse);
    // A node waiting for its turn sends "locked", then "lockedReady", and after the claim
    // "unlocking" and "idle". TakeUntil keeps "locked" from coming back once the node has been
    // ready.
    return Kiln::Merge(locked.TakeUntil(ready).Map(as("locked")), ready.Map(as("lockedReady")),
                       claimed.DelayFrames(1).Map(as("unlocking")), claimed.Delay(1.5).Map(as("idle")))
        .Distinct();
}

void FarmerCareerItemContext::Upgrade() {
    if (CanUpgrade.Value()) Claim(*_game, *_data, *_badge);
}

// Callers must check first that the level can be claimed: a second call with the same row would
// leave the level as it is but send the rewards again. The level is set before the rewards fly.
void FarmerCareerItemContext::Claim(GameService& game, const CareerRewardData& level,
                                    const Kiln::SceneObject& badge) {
    game.Player.Level.Set(level.Level);
    for (const auto& reward : level.Rewards)
        game.UI->Rewards->FlyFrom(badge.transform.Position(), reward);
}

} // namespace Quorvel::Tillwick
