#pragma once

#include "Habits.h"

#include <map>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// What a player does with popups, by their names. All others are closed.
using Answers = std::map<std::string, Habit>;

// Answers what lies over the farm until there is nothing more. Returns the names of what has opened.
std::vector<std::string> AnswerPopups(Farm& farm, const Answers& answers);

// Who likes the game wants to hear from it.
void AllowMessages(Farm& farm);

// Whether it wants the player to buy something.
bool IsOffer(const std::string& popup);

} // namespace Quorvel::Tillwick
