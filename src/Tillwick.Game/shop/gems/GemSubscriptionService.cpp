#include "Tillwick.Game/shop/gems/GemSubscriptionService.h"

#include "Kiln/streams/CombineLatest.h"
#include "Tillwick.Core/log/Debug.h"
#include "Tillwick.Game/config/GameSettings.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/farm/rewards/RewardService.h"
#include "Tillwick.Game/save/PlayerData.h"
#include "Tillwick.Game/shop/PurchaseThanks.h"

#include <algorithm>

namespace Quorvel::Tillwick {

void GemSubscriptionService::Initialize() {
    const auto& player = _game.Player;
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

std::int64_t GemSubscriptionService::SecondsToWait() const {
    const auto sinceClaim = _game.timeService.NowUTC() - _game.Player.GemSubscriptionLastClaimTime.Value();
    const auto seconds = static_cast<std::int64_t>(sinceClaim.TotalSeconds());
    return std::max<std::int64_t>(0, _game.settings.GemSubscriptionPeriodInSeconds - seconds);
}

bool GemSubscriptionService::HasDaysLeft() const {
    const auto end = _game.Player.GemSubscriptionEndTime.Value();
    const auto period =
        Kiln::TimeSpan::FromSeconds(static_cast<double>(_game.settings.GemSubscriptionPeriodInSeconds));
    const auto nextClaim = _game.Player.GemSubscriptionLastClaimTime.Value() + period;
    return end >= _game.timeService.NowUTC() && _game.timeService.GetBeginningOfDay(nextClaim) < end;
}

void GemSubscriptionService::Claim() {
    if (!_canBeClaimed.Value()) return Debug::Log("Can't claim daily gems right now!");
    const auto& time = _game.timeService;
    const int gems = _game.settings.GemSubscriptionDailyAmount;
    _game.Player.GemSubscriptionLastClaimTime.Set(time.GetBeginningOfDay(time.NowUTC()));
    _rewards.GiveReward({RewardType::addToGems, gems}, IncomeType::GemSubscription);
    _thanks.TellOfGems(gems);
}

} // namespace Quorvel::Tillwick
