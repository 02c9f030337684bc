#pragma once

#include "Diary.h"
#include "Habits.h"
#include "Popups.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// Somebody who plays the game: when, and with which habits.
struct Player {
    std::string name;
    double firstMinutes;       // the first visit, at noon, is a longer one
    std::vector<double> hours; // of the day, at which the next visits begin; none: when a message calls
    double minutes;            // that each of them takes
    std::vector<Habit> habits;
    std::vector<Habit> eventHabits; // on the farms of events
    Answers answers;
    int days;               // that are enough to see whether all is well
    int dayOfReinstall = 0; // none
    int kindsOfLuck = 1;    // that are tried

    // Plays a new farm for so many days, and leaves it as a readable save if there is a file for it.
    void Play(int days, int luck, Diary& diary, const std::string& saveFile) const;

private:
    void ComeAtHours(Farm& farm, Diary& diary, int days) const;
    void ComeWhenCalled(Farm& farm, Diary& diary, int days) const;
    void Visit(Farm& farm, Diary& diary, double length) const;
    // A while of nothing, and then all that there is to do.
    void Look(Farm& farm, Diary& diary, const std::vector<Habit>& rules) const;
};

} // namespace Quorvel::Tillwick
