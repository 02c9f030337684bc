/*
 * Checks at a steady interval whether a day has passed since the last free shoeboxes, and if so
 * gives the next ones through RewardService and tells subscribers.
 */
#include "Tillwick.Game/cards/shoeboxes/DailyShoeboxService.h"

#include "Tillwick.Core/log/Debuggable.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/save/PlayerData.h"

namespace Quorvel::Tillwick {

void DailyShoeboxService::Initialize() {
    _game.Farm->Add(Kiln::Interval(1).Subscribe([this](std::int64_t) { GiveWhenDue(); }));
}

void DailyShoeboxService::GiveWhenDue() {
    const int boxes = _game.Player.DurableFreeDailyShoeboxes.Value();
    auto& last = _game.Player.LastFreeDailyShoeboxTime;
    const auto now = _game.timeService.NowUTC();
    if (boxes <= 0 || now - last.Value() < Kiln::TimeSpan::FromDays(1)) return;
    // Counts from now and not from the missed day, so three days away bring one gift, not three.
    last.Set(now);
    _rewards.GiveReward({RewardType::addToShoeboxes, boxes}, IncomeType::Pet);
    _given.Publish(true);
    Debuggable::debug(*this, "Gave free shoebox!");
}

} // namespace Quorvel::Tillwick
