/*
 * Turns the state of the login calendar and of the goals into delays counted from now. The
 * calendar's part runs only while its feature is on, the goals' part on each call. Delays that are
 * too short, negative or too long are handed over as they are, because the MessageList drops them.
 */
#include "Tillwick.Game/engagement/messages/DailyMessages.h"

#include "Kiln/engine/Engine.h"
#include "Tillwick.Game/farm/Countdown.h"
#include "Tillwick.Game/farm/GameService.h"
#include "Tillwick.Game/progression/calendar/DailyLoginService.h"
#include "Tillwick.Game/progression/goals/PlayerGoals.h"
#include "Tillwick.Game/save/PlayerData.h"

#include <algorithm>

namespace Quorvel::Tillwick {

using Kiln::TimeSpan;

void DailyMessages::AddTo(MessageList& messages) const {
    if (_game.Player.Features->DailyLoginRewards.Value()) CreateCalendarNotifications(messages);
    CreateGoalNotifications(messages);
}

void DailyMessages::CreateCalendarNotifications(MessageList& messages) const {
    // Finds the first unclaimed day: with days 1 to 3 claimed, it is 4. If all are claimed, the
    // loop ends one past MAX_STEPS.
    int day = 1;
    while (day <= DailyRewards::MAX_STEPS && _calendar.IsClaimed(day))
        ++day;
    if (day > DailyRewards::MAX_STEPS) return;
    const auto now = _game.timeService.NowUTC();
    // The next day begins by the calendar's date, so it is turned into UTC before the UTC time of
    // now is subtracted.
    const auto tomorrow = _calendar.DateAt(now) + TimeSpan::FromDays(1);
    const auto untilMidnight = Kiln::Engine::Current().clock.ToUtc(tomorrow) - now;
    if (!_calendar.CanClaim(day)) {
        if (_calendar.IsWithinReach(day)) messages.Add("Localnotifs.calendar01", untilMidnight);
        return;
    }
    // After the last day, the next present only comes with a new month.
    const bool hasNextTomorrow = day < DailyRewards::MAX_STEPS || tomorrow.Day() == 1;
    // With four hours until midnight, this one comes after 3 hours 50 minutes. The crop message
    // below needs more than 35 minutes until midnight.
    if (hasNextTomorrow) messages.Add("Localnotifs.calendar02", untilMidnight - TimeSpan::FromMinutes(10));
    const auto soon = TimeSpan::FromMinutes(30);
    if (_calendar.ItemOf(day).Reward.isCropReward() && untilMidnight > soon + MessageList::Threshold)
        messages.Add("Localnotifs.calendar03", soon);
}

void DailyMessages::CreateGoalNotifications(MessageList& messages) const {
    const auto left = [this](const Kiln::Property<float>& timer) {
        return Countdown::Left(timer, _game.Player.LocationLastSaved.Value(), _game.timeService.NowUTC());
    };
    constexpr int minutesOfRainbow = 20;
    // With 60 minutes left on the timer, the message comes after 40.
    messages.Add("Localnotifs.goals02",
                 left(_game.Player.RainbowTimer) - TimeSpan::FromMinutes(minutesOfRainbow),
                 {minutesOfRainbow});
    // A year is beyond the list's limit of 90 days, so without a goal on cooldown no message is
    // added. With cooldowns of 3 and 8 hours, it comes after 3.
    auto next = TimeSpan::FromDays(365);
    for (const auto& goal : _goals.CurrentGoals)
        if (goal->State->CooldownTimer.Value() > 0) next = std::min(next, left(goal->State->CooldownTimer));
    messages.Add("Localnotifs.goals01", next);
}

} // namespace Quorvel::Tillwick
