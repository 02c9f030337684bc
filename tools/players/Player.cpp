#include "Player.h"

#include "Events.h"
#include "Farm.h"

namespace Quorvel::Tillwick {

constexpr double secondsBetweenLooks = 5;

void Player::Look(Farm& farm, Diary& diary, const std::vector<Habit>& rules) const {
    farm.Play(secondsBetweenLooks);
    const auto answer = [&] { diary.NotePopups(AnswerPopups(farm, answers)); };
    answer();
    for (const auto& habit : rules) {
        habit(farm);
        answer(); // some habits open popups
    }
    diary.LookAt(farm);
}

// Deals with the popups that greet the player, then plays. A current event gets half of the time.
void Player::Visit(Farm& farm, Diary& diary, double length) const {
    diary.BeginVisit();
    Look(farm, diary, {});
    diary.EndGreeting();
    const auto play = [&](const std::vector<Habit>& rules) {
        for (double left = length * 60 / 2; left > 0; left -= secondsBetweenLooks)
            Look(farm, diary, rules);
    };
    play(habits);
    const bool isAtEvent = GoToEvent(farm);
    play(isAtEvent ? eventHabits : habits);
    if (!isAtEvent) return;
    GoHome(farm);
    Look(farm, diary, {}); // closes what has opened
}

void Player::ComeWhenCalled(Farm& farm, Diary& diary, int days) const {
    while (diary.Seconds() < days * 86400) {
        farm.LeaveUntilCalled();
        Visit(farm, diary, minutes);
    }
}

void Player::ComeAtHours(Farm& farm, Diary& diary, int days) const {
    for (int day = 0; day <= days; ++day)
        for (const double hour : hours) {
            const double away = (day * 24 + hour - 12) * 3600 - diary.Seconds();
            if (away <= 0 || diary.Seconds() + away > days * 86400) continue;
            // Overnight, the phone ends the game because it needs the memory.
            hour == hours.front() ? farm.LeaveAndStart(away) : farm.Leave(away);
            if (hour == hours.front() && day > 0 && day == dayOfReinstall) farm.Reinstall();
            Visit(farm, diary, minutes);
        }
}

void Player::Play(int days, int luck, Diary& diary, const std::string& saveFile) const {
    Farm farm(luck);
    diary.LookAt(farm);
    Visit(farm, diary, firstMinutes);
    const bool waitsForCalls = hours.empty() && minutes > 0;
    waitsForCalls ? ComeWhenCalled(farm, diary, days) : ComeAtHours(farm, diary, days);
    if (!saveFile.empty()) farm.WriteSave(saveFile);
}

} // namespace Quorvel::Tillwick
