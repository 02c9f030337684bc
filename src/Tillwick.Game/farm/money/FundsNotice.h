#pragma once

#include "Tillwick.Analytics/EventParameters.h"
#include "Tillwick.Core/numbers/BigDouble.h"
#include "Tillwick.Game/farm/money/CurrencyType.h"

#include <string>

namespace Quorvel::Tillwick {

// A gain of the player, and where it came from.
struct FundsGained {
    CurrencyType c = CurrencyType::Any;
    BigDouble funds;
    std::string incomeDetail;
    std::string incomeType;

    EventParameters asDictionary() const;
};

// A payment by the player, and what it was for.
struct FundsSpent {
    CurrencyType c = CurrencyType::Any;
    BigDouble price;
    std::string spendDetail;
    std::string spendType;

    EventParameters asDictionary() const;
};

} // namespace Quorvel::Tillwick
