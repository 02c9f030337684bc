#pragma once

#include "Habits.h"

#include <map>
#include <string>
#include <vector>

namespace Quorvel::Tillwick {

// What a player does with popups, by their names. Other popups are just closed.
using Answers = std::map<std::string, Habit>;

// Answers and closes popups until there are no more. Returns the names of those that have opened.
std::vector<std::string> AnswerPopups(Farm& farm, const Answers& answers);

// Switches on messages, in the popup that asks.
void AllowMessages(Farm& farm);

// Whether the popup wants the player to buy something.
bool IsOffer(const std::string& popup);

} // namespace Quorvel::Tillwick
