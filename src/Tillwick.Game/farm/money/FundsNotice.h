#pragma once

#include "Tillwick.Analytics/EventParameters.h"
#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Game/farm/money/CurrencyType.h"

#include <string>

namespace Quorvel::Tillwick {

// Tells that the player gained something, and where it came from.
struct FundsGained {
    CurrencyType c = CurrencyType::Any;
    BigDouble funds;
    std::string incomeDetail;
    std::string incomeType;

    EventParameters asDictionary() const;
};

// Tells that the player paid, and what for.
struct FundsSpent {
    CurrencyType c = CurrencyType::Any;
    BigDouble price;
    std::string spendDetail;
    std::string spendType;

    EventParameters asDictionary() const;
};

} // namespace Quorvel::Tillwick
