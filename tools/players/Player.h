#pragma once

#include "Diary.h"
#include "Habits.h"
#include "Popups.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// Somebody who plays the game: when they play, and with which habits.
struct Player {
    std::string name;
    double firstMinutes;       // length of the first visit, which begins at noon
    std::vector<double> hours; // when later visits begin, in hours of the day; if empty, at each message
    double minutes;            // length of each later visit; 0: there are none
    std::vector<Habit> habits;
    std::vector<Habit> eventHabits; // on the farms of events
    Answers answers;
    int days;               // length of a test
    int dayOfReinstall = 0; // 0: never
    int testRuns = 1;       // each with other random numbers

    // Plays a new farm for this many days. Writes it as a readable save at the end, if a file is given.
    void Play(int days, int luck, Diary& diary, const std::string& saveFile) const;

private:
    void ComeAtHours(Farm& farm, Diary& diary, int days) const;
    void ComeWhenCalled(Farm& farm, Diary& diary, int days) const;
    void Visit(Farm& farm, Diary& diary, double length) const;
    // Waits for some seconds, then follows all rules once.
    void Look(Farm& farm, Diary& diary, const std::vector<Habit>& rules) const;
};

} // namespace Quorvel::Tillwick
