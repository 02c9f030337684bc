#pragma once

#include "Diary.h"
#include "Habits.h"

#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// Somebody who plays the game: when, and with which habits.
struct Player {
    std::string name;
    double firstMinutes;       // the first visit, at noon, is a longer one
    std::vector<double> hours; // of the day, at which the next visits begin
    double minutes;            // that each of them takes
    std::vector<Habit> habits;
    std::vector<Habit> eventHabits; // on the farms of events
    int days;                       // that are enough to see whether all is well

    // Plays a new farm for so many days.
    Diary Play(int days) const;

private:
    void Visit(FarmScene& farm, Diary& diary, double minutes) const;
};

} // namespace Quorvel::Tillwick
