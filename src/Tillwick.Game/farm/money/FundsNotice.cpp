#include "Tillwick.Game/farm/money/FundsNotice.h"

#include "Kiln/base/EnumText.h"

namespace Quorvel::Tillwick {

std::map<std::string, std::string> FundsGained::asDictionary() const {
    return {{"IncomeAmount", funds.ToString()},
            {"IncomeCurrency", Kiln::EnumText(c)},
            {"IncomeType", incomeType},
            {"IncomeDetail", incomeDetail}};
}

std::map<std::string, std::string> FundsSpent::asDictionary() const {
    return {{"SpendAmount", price.ToString()},
            {"SpendCurrency", Kiln::EnumText(c)},
            {"SpendType", spendType},
            {"SpendDetail", spendDetail}};
}

} // namespace Quorvel::Tillwick
