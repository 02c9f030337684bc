/*
 * Works out from two saved times and the clock whether daily gems can be claimed, and pays them
 * out. Initialize sets up the derived values, which are recalculated as time passes and whenever a
 * saved time changes. Claim relies on them, so Initialize must run first.
 */
#include "Tillwick.Game/shop/gems/GemSubscriptionService.h"

#include "Kiln/engine/Engine.h"
#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/PurchaseThanks.h"

#include <algorithm>
#include <cmath>

namespace Quorvel::Tillwick {

void GemSubscriptionService::Initialize() {
    const auto& player = _game.Player;
    // The combined value is just a signal. SecondsToWait and HasDaysLeft read the current times
    // themselves.
    const auto ticks = Kiln::CombineLatest(Kiln::Timer(0, 1), player.GemSubscriptionLastClaimTime,
                                           player.GemSubscriptionEndTime,
                                           [](std::int64_t, Kiln::DateTime, Kiln::DateTime) { return true; });
    SecondsUntilNextClaim.Follow(ticks.Map([this](bool) { return SecondsToWait(); }));
    IsAvailable.Follow(ticks.Map([this](bool) { return HasDaysLeft(); }));
    _canBeClaimed.Follow(
        Kiln::CombineLatest(SecondsUntilNextClaim, IsAvailable, [](std::int64_t seconds, bool isAvailable) {
            return seconds == 0 && isAvailable;
        }));
}

// Suppose the period is one day and the last claim was for day 1. On day 1 this returns day 2, but
// on day 4 it returns day 4, so days 2 and 3 are lost. The result is marked as local time without
// shifting its ticks.
Kiln::DateTime GemSubscriptionService::NextDay() const {
    const auto period =
        Kiln::TimeSpan::FromSeconds(static_cast<double>(_game.settings.GemSubscriptionPeriodInSeconds));
    const auto afterClaim = _game.Player.GemSubscriptionLastClaimTime.Value() + period;
    const auto today = _game.timeService.GetBeginningOfDay(_game.timeService.NowUTC());
    return Kiln::DateTime(std::max(today, afterClaim).Ticks(), Kiln::DateTimeKind::Local);
}

std::int64_t GemSubscriptionService::SecondsToWait() const {
    // NextDay is in local time, so it must be converted before the current UTC time is subtracted.
    const auto left = Kiln::Engine::Current().clock.ToUtc(NextDay()) - _game.timeService.NowUTC();
    // Rounding up keeps 0.2 seconds at 1, so the claim doesn't open early. A day that has already
    // begun gives a negative difference, which becomes 0.
    return std::max<std::int64_t>(0, std::llround(std::ceil(left.TotalSeconds())));
}

// In older saves, the end is the day after the last one, in UTC. That day counts too, because players east of
// UTC would otherwise lose one.
bool GemSubscriptionService::HasDaysLeft() const {
    return NextDay() <= _game.Player.GemSubscriptionEndTime.Value();
}

void GemSubscriptionService::Claim() {
    if (!_canBeClaimed.Value()) return Debug::Log("Can't claim daily gems right now!");
    const int gems = _game.settings.GemSubscriptionDailyAmount;
    // Stores the start of the claimed day, not the moment of the tap. Otherwise a claim at 18:00
    // would push the next one to 18:00 instead of midnight.
    _game.Player.GemSubscriptionLastClaimTime.Set(NextDay());
    _rewards.GiveReward({RewardType::addToGems, gems}, IncomeType::GemSubscription);
    _thanks.TellOfGems(gems);
}

} // namespace Quorvel::Tillwick
