/*
 * Separates the granting of rewards from what the player sees. Collect grants everything, puts the
 * old texts back on the counters and starts CarryHome, which sends off the tiles one by one
 * through Carry. Each arrival puts the final text, kept in _amounts, on its counter. At the end
 * the routine leaves the screen.
 */
#include "Tillwick.Game/events/rewards/EventHomecoming.h"

#include "Kiln/canvas/Text.h"
#include "Kiln/container/Container.h"
#include "Kiln/objects/Class.h"
#include "Tillwick.Core/ui/SlerpParticle.h"
#include "Tillwick.Game/events/rewards/EventRewardsUi.h"
#include "Tillwick.Game/farm/rewards/RewardView.h"

#include <utility>

namespace Quorvel::Tillwick {

static const Kiln::Listed<EventHomecoming> listed;

void EventHomecoming::Describe(Kiln::ClassInfo& info) {
    Kiln::Class<EventHomecoming>(info)
        .Field("Tiles", &EventHomecoming::_tiles)
        .Field("Counters", &EventHomecoming::_counters)
        .Member("IsCollected", &EventHomecoming::IsCollected)
        .Operation("Collect", &EventHomecoming::Collect);
}

static Kiln::Text& AmountOn(const Kiln::SceneObject& counter) {
    return *counter.FindChild("amount")->Get<Kiln::Text>();
}

// Grants all rewards at once, but each counter only changes when its reward arrives.
void EventHomecoming::Collect() {
    // Set before anything is granted, so a second call can't grant the rewards again.
    if (IsCollected.Value()) return;
    IsCollected.Set(true);
    for (const auto& counter : _counters->Children())
        _amounts[counter.get()] = AmountOn(*counter).GetText();
    Get<EventRewardsUi>()->GiveRewards();
    // Swaps old and new texts. If a counter went from 100 to 120, _amounts holds "100" and the
    // label "120" before the swap, and the reverse after it. This needs GiveRewards to update the
    // labels before it returns.
    for (auto& [counter, amount] : _amounts) {
        const std::string now = AmountOn(*counter).GetText();
        AmountOn(*counter).SetText(std::exchange(amount, now));
    }
    Play(CarryHome());
}

Kiln::Routine EventHomecoming::CarryHome() {
    const auto tiles = _tiles->Children();
    for (const auto& tile : tiles) {
        Carry(*tile);
        co_await Kiln::Seconds(0.25);
    }
    // The last tile has had 0.25 seconds already, so this makes 1 second in total, longer than the
    // flight of 0.7 seconds set in Carry.
    co_await Kiln::Seconds(0.75); // until the last reward has arrived, and its counter has jumped
    Get<EventRewardsUi>()->Continue();
}

void EventHomecoming::Carry(const Kiln::SceneObject& tile) {
    const auto particles = tile.GetAllInChildren<SlerpParticle>();
    if (particles.empty()) return;
    const auto& reward = tile.Context()->Get<Reward>();
    const auto* named = _counters->FindChild(RewardView::PictureOf(reward));
    // A reward without a counter of its own flies to the last one.
    const auto& counter = named ? *named : *_counters->Children().back();
    tile.FindChild("picture")->SetActive(false);
    tile.FindChild("amount")->SetActive(false);
    // The text is the counter's final one, not a step. If two tiles share a counter, the first
    // arrival already shows the full amount.
    const auto arrive = [&label = AmountOn(counter), amount = _amounts.at(&counter)] {
        label.SetText(amount);
    };
    particles.front()->SlerpParticlesToUI(tile.transform.Position(), counter.transform.Position(),
                                          {.time = 0.7F,
                                           .hitAnimator = counter.Get<Kiln::Animator>(),
                                           .trigger = "Coinhit",
                                           .pooled = true,
                                           .hitAction = arrive});
}

} // namespace Quorvel::Tillwick
