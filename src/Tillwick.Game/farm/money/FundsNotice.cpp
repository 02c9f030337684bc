/*
 * Turns gains and payments into named parameters for analytics; amount and currency are handed
 * over as values, not as text formatted here.
 */
#include "Tillwick.Game/farm/money/FundsNotice.h"

namespace Quorvel::Tillwick {

EventParameters FundsGained::asDictionary() const {
    return {{"IncomeAmount", funds},
            {"IncomeCurrency", c},
            {"IncomeType", incomeType},
            {"IncomeDetail", incomeDetail}};
}

EventParameters FundsSpent::asDictionary() const {
    return {
        {"SpendAmount", price}, {"SpendCurrency", c}, {"SpendType", spendType}, {"SpendDetail", spendDetail}};
}

} // namespace Quorvel::Tillwick
