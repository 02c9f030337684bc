#pragma once

#include "Popups.h"

namespace Quorvel::Tillwick {

// Somebody who takes whatever is offered, for money, for gems and for ads.
Answers CustomerAnswers();

} // namespace Quorvel::Tillwick
