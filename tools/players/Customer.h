#pragma once

#include "Popups.h"

namespace Quorvel::Tillwick {

// The answers to popups of a player who takes every offer, for money, gems or ads.
Answers CustomerAnswers();

} // namespace Quorvel::Tillwick
